/*
 * Draws the tester's menu: a scrolling page of cards and accordions that show the state of the app
 * and change parts of it. The page component lets only a QA build through to the menu, which lays
 * out small sections that read their own sources, such as CONFIG, the user hook, the region
 * subject or a timer. Actions go straight to shared objects and services, so their effects reach
 * beyond this page. Leaving without an access token first needs a confirmation.
 */
import { usePreventRemove } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { useUser } from '@/platform/api/userHooks';
import { CONFIG } from '@/platform/config';
import { showAlert } from '@/platform/device/alert';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { haptic, HAPTIC_KINDS, type HapticKind } from '@/platform/device/haptics';
import { requestStoreReview } from '@/platform/device/storeReview';
import { firebaseDynamicLinks } from '@/platform/firebase';
import { getLastDynamicLink } from '@/platform/linking';
import { regionService } from '@/platform/regionService';
import { useSubject } from '@/platform/useSubject';
import { Spacer } from '@/ui/Spacer';
import { Text } from '@/ui/Text';
import { startedAt } from '../start/atLoad';
import { ContentPageOpener } from './ContentPageOpener';
import { DangerZone } from './DangerZone';
import { FeatureFlag } from './FeatureFlag';
import { FLAG_SECTIONS } from './flagSections';
import { KsvConfig } from './KsvConfig';
import { NotificationSection } from './NotificationSection';
import { DebugAccordion, DebugButton, DebugCard, DESTRUCTIVE, Line, Note, Row, Select } from './parts';
import { RemoteConfig } from './RemoteConfig';
import { uptimeText } from './uptime';

/** Test tools. Builds for shoppers never show them. */
export default function DebugModePage(props: PageProps<'DebugModePage'>) {
  // The hooks sit in DeveloperMenu, because React forbids them after a conditional return. With
  // any other base the menu is not mounted, so neither its leave guard nor its uptime timer
  // starts.
  return CONFIG.base === 'QA' ? <DeveloperMenu {...props} /> : null;
}

function DeveloperMenu({ navigation }: PageProps<'DebugModePage'>) {
  const { isAuthenticated } = useUser();
  // While the user is not authenticated, React Navigation holds back the removal of this screen
  // and passes the held action in data. Continue dispatches that same action, so the tester ends
  // up where the first attempt was heading; the cancel button has no handler, so the tester stays.
  usePreventRemove(!isAuthenticated, ({ data }) =>
    showAlert({
      title: 'Hold on!',
      message:
        "You don't have an access token this could cause unexpected behaviour, are you sure you want to continue?",
      buttons: [
        { text: 'Continue', style: 'destructive', onPress: () => navigation.dispatch(data.action) },
        { text: "Don't leave", style: 'cancel' },
      ],
    }),
  );

  return (
    <ScrollView
      contentContainerStyle={styles.page}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      <Note>Note: Using these features can cause the app to be unstable.</Note>
      <DebugButton {...DESTRUCTIVE} disabled>
        Reload App
      </DebugButton>
      <Note>*Not available in release mode</Note>
      <Info />
      <Configuration />
      {FLAG_SECTIONS.map(({ label, flag, initialValue, record }) => (
        <FeatureFlag
          key={label}
          flagName={label}
          firebaseFlagName={flag}
          initialValue={initialValue()}
          onPress={(selection) => {
            // FeatureFlag calls this from an effect, so it runs when the section mounts as well as
            // after a new choice: the initial value is logged and recorded too.
            console.log(`on press click ${selection}`);
            record(selection);
          }}
        />
      ))}
      <ContentPageOpener />
      <KsvConfig />
      <CurrentUser />
      <CurrentRegion />
      <HapticTest />
      <DebugAccordion headerText="In App Review Pop-up:">
        <Row label="Test:">
          <DebugButton onPress={() => void requestStoreReview().catch(() => undefined)}>Tap to test</DebugButton>
        </Row>
      </DebugAccordion>
      <NotificationSection />
      <DangerZone />
      <RemoteConfig />
      {firebaseDynamicLinks && (
        <DebugAccordion headerText="Dynamic link">
          {getDynamicLink().map((line) => (
            <Line key={line}>{line}</Line>
          ))}
        </DebugAccordion>
      )}
      {/* The log goes to the log service and the console; the app writes no files. */}
      <DebugAccordion headerText="Logs: (0)">
        <Line>No logs</Line>
      </DebugAccordion>
    </ScrollView>
  );
}

function Info() {
  // The placeholder stands until the first tick, about one second after mounting.
  const [uptime, setUptime] = useState('--:--:--');
  useEffect(() => {
    // Each tick computes from startedAt anew rather than adding a second, so late or skipped ticks
    // cause no drift. The cleanup below stops the timer when the card is unmounted.
    const timer = setInterval(() => setUptime(uptimeText(Date.now() - startedAt)), 1000);
    return () => clearInterval(timer);
  }, []);
  return (
    <DebugCard>
      <Text weight="700">Info:</Text>
      <Row label="App Version:">
        <Line>{deviceInfo.appVersion}</Line>
      </Row>
      {deviceInfo.buildVersion && (
        <Row label="Build Version:">
          <Line>{deviceInfo.buildVersion}</Line>
        </Row>
      )}
      <Row label="Session uptime:">
        <Line>{uptime}</Line>
      </Row>
    </DebugCard>
  );
}

/** Changes last until the app ends. */
function Configuration() {
  // Object.assign writes into the shared CONFIG object itself, so code that reads these fields
  // later gets the chosen value. No React state is set here, so the choice by itself does not
  // redraw this section.
  return (
    <DebugAccordion headerText="Configuration">
      <Line>
        App configurations, some configurations can be changed to test different app functionality or view different
        data
      </Line>
      <Line>{`Review Token: ${CONFIG.base}`}</Line>
      <Line>{`Base URL: ${CONFIG.baseURL}`}</Line>
      <Row label="Channel Type:">
        <Select
          label="Channel Type"
          rows={['NATIVE']}
          first={CONFIG.channelType}
          onSelect={(row) => Object.assign(CONFIG, { channelType: row })}
        />
      </Row>
      <Note>*Does not clear anything in memory</Note>
      <Row label="Home Page:">
        <Select
          label="Home Page"
          rows={['MiniAppHomepage', 'NativeAppHomepage']}
          first={CONFIG.homePageLabelOrId}
          onSelect={(row) => Object.assign(CONFIG, { homePageLabelOrId: row })}
        />
      </Row>
    </DebugAccordion>
  );
}

/**
 * Returns nothing and drops a failure, so it can serve as either callback of a promise without
 * adding a rejection of its own.
 */
const requestGuest = () => void authInstance.requestAndSaveGuestToken().catch(() => undefined);

function CurrentUser() {
  // The guest button passes requestGuest as both callbacks of signOut, so a guest token is
  // requested once the sign-out has settled, even when it failed.
  const { isAuthenticated, isGuest, isUser, expiresAt } = useUser();
  return (
    <DebugAccordion headerText="Current User">
      {isAuthenticated && expiresAt && <Line>{`Expires at: ${expiresAt.toISOString()}`}</Line>}
      <Line>{`Is Guest: ${isGuest}`}</Line>
      <Line>{`Is User: ${isUser}`}</Line>
      <DebugButton
        {...DESTRUCTIVE}
        disabled={!isAuthenticated}
        onPress={() => void authInstance.signOut().catch(() => undefined)}
      >
        Sign Out
      </DebugButton>
      <Note>*Reload advised</Note>
      <DebugButton disabled={isGuest} onPress={() => void authInstance.signOut().then(requestGuest, requestGuest)}>
        Sign in as Guest
      </DebugButton>
    </DebugAccordion>
  );
}

function CurrentRegion() {
  const region = useSubject(regionService.currentRegion$);
  // The subject may hold a string or an object. The type of null is object as well, hence the
  // second test. A string leaves known undefined, so of the detail lines only the Stored one
  // appears.
  const known = typeof region === 'object' && region ? region : undefined;
  return (
    <DebugAccordion headerText={`Region: (${regionService.store})`}>
      <Line>The current region info that the app has detected</Line>
      <Line>{`Using: ${regionService.store}`}</Line>
      <Spacer size="medium" />
      {typeof region === 'string' && <Line>{`Stored: ${region}`}</Line>}
      {known?.closestPointOfService && <Line>{`Closest: ${known.closestPointOfService}`}</Line>}
      {known?.defaultPointOfService && <Line>{`Default: ${known.defaultPointOfService}`}</Line>}
      {known && <Line>{`ISO Code: ${known.isocode}`}</Line>}
      {known && <Line>{`Name: ${known.name}`}</Line>}
    </DebugAccordion>
  );
}

function HapticTest() {
  // The kind is kept here rather than among the accordion's children, which unmount on closing, so
  // the choice survives a close.
  const [kind, setKind] = useState<HapticKind>('Light');
  return (
    <DebugAccordion headerText="Haptic types:">
      <Row label="Selection:">
        <Select label="Haptic types" rows={HAPTIC_KINDS} first={kind} onSelect={setKind} />
      </Row>
      <Row label="Test:">
        <DebugButton onPress={() => haptic(kind)}>Tap to test</DebugButton>
      </Row>
    </DebugAccordion>
  );
}

function getDynamicLink(): string[] {
  const link = getLastDynamicLink();
  if (!link) return ['No link data'];
  // Missing UTM parameters count as none, and then their heading is left out too. With utm_source
  // set to mail, the list ends in UTM Parameters and utm_source : mail. The caller uses each line
  // as its React key.
  const parameters = Object.entries(link.utmParameters ?? {});
  return [
    `URL : ${link.url}`,
    `Min App Version : ${link.minimumAppVersion}`,
    ...(parameters.length ? ['UTM Parameters', ...parameters.map(([name, value]) => `${name} : ${value}`)] : []),
  ];
}

const styles = StyleSheet.create({ page: { padding: 8 } });
