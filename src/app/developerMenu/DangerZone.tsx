/*
 * Offers a tester a reset of the app's stored state and several ways to crash it, each crash
 * behind a confirming alert. The two scripted crashes differ in where they throw: one in a press
 * handler, the other while React draws. The native one is offered only where firebaseCrashlytics
 * exists.
 */
import { useState } from 'react';
import { onboardingService } from '@/account/onboardingService';
import { toggleDebugAlert } from '@/navigation/alerts';
import { authInstance } from '@/platform/api/clients';
import { showAlert } from '@/platform/device/alert';
import { firebaseCrashlytics } from '@/platform/firebase';
import { Insider } from '@/platform/marketing/insider';
import { DebugAccordion, DebugButton, DESTRUCTIVE, Line } from './parts';

function askToCrash(crash: () => void) {
  showAlert({
    title: 'Hold on!',
    message: 'Are you sure you want to crash the app?',
    buttons: [
      { text: 'Yes, crash it', style: 'destructive', onPress: crash },
      { text: 'Cancel', style: 'cancel' },
    ],
  });
}

/**
 * The later steps run only after the storage reset has resolved. The token request is not awaited,
 * so toggleDebugAlert runs without waiting for it, and a failed request is dropped.
 */
async function resetCache() {
  // It would take the new token with it if it were still running.
  await onboardingService.resetLocalStorage();
  Insider.logoutCurrentUser();
  authInstance.requestAndSaveGuestToken().catch(() => undefined);
  toggleDebugAlert();
}

/**
 * This is thrown from the alert button's handler, outside rendering, so React error boundaries do
 * not catch it.
 */
function throwError(): never {
  throw new Error("I'm a crash!");
}

/** Fails wherever it is drawn. A bare text does so on a phone alone. */
function Undrawable(): never {
  throw new Error('i am text');
}

export function DangerZone() {
  const [isCrashing, setIsCrashing] = useState(false);
  // Setting the flag draws the section again, and Undrawable then throws during that render, where
  // an error boundary can catch it.
  if (isCrashing) return <Undrawable />;
  return (
    <DebugAccordion headerText="Danger zone">
      <Line>
        These buttons allow you to crash or reset the app. Only use these buttons if you intend to test certain
        journies/functionality
      </Line>
      <DebugButton {...DESTRUCTIVE} onPress={() => void resetCache()}>
        Reset app cache
      </DebugButton>
      <DebugButton {...DESTRUCTIVE} onPress={() => askToCrash(throwError)}>
        TypeScript Crash
      </DebugButton>
      <DebugButton {...DESTRUCTIVE} onPress={() => askToCrash(() => setIsCrashing(true))}>
        React Native Render Crash
      </DebugButton>
      {firebaseCrashlytics && (
        <DebugButton {...DESTRUCTIVE} onPress={() => askToCrash(() => firebaseCrashlytics?.crash())}>
          Native Crash
        </DebugButton>
      )}
    </DebugAccordion>
  );
}
