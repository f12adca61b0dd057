import { StackActions } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type DrawerKey, drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, navigateToSignIn, navigationRef } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { Logger } from '@/platform/log/logger';
import type { DeepLinkRoute } from './deepLinkRoutes';

/** While one of these is open, the shopper is still signing in. */
const SIGN_IN_PAGES: readonly string[] = [
  eNavPages.SignIn,
  eNavPages.SignInWithOTP,
  eNavPages.Register,
  eNavPages.LinkCard,
  eNavPages.ForgotPassword,
];

/** It would lie over the next page. */
function closeOpenDrawer() {
  if (drawerStackService.getIndex() === 0) drawerStackService.closeDrawer();
}

function open({ route: { name, params }, drawer, navigationOption }: DeepLinkRoute) {
  if (drawer) {
    drawerStackService.openDrawer(name as DrawerKey, params as never);
    return;
  }
  closeOpenDrawer();
  if (navigationOption === 'push') navigationRef.dispatch(StackActions.push(name, params));
  else navigationRef.navigate(name as 'Launch', params);
}

/**
 * Opens the page of each link once, as soon as the app `canOpen` pages. A guest signs in first where that is needed;
 * who backs out of it does not get there. Returns what to call whenever another page gains focus.
 */
export function useFollowLinks(link: DeepLinkRoute | undefined, canOpen: boolean): () => void {
  const followed = useRef<DeepLinkRoute>(undefined);
  const afterSignIn = useRef<DeepLinkRoute>(undefined);

  const follow = useEffectEvent((next: DeepLinkRoute | undefined) => {
    followed.current = next;
    afterSignIn.current = undefined;
    if (!next) return;
    if (!next.guarded || authInstance.isUser) {
      open(next);
      return;
    }
    Logger.warn('Deep link', {
      message: 'User is trying to navigate to a guarded route',
      link: { ...next.route, guarded: next.guarded, drawer: next.drawer },
      determined: next,
    });
    afterSignIn.current = next;
    closeOpenDrawer();
    navigateToSignIn();
  });

  useEffect(() => {
    if (canOpen && link !== followed.current) follow(link);
  }, [link, canOpen]);

  return () => {
    const waiting = afterSignIn.current;
    const isSigningIn = navigationRef.getRootState()?.routes.some(({ name }) => SIGN_IN_PAGES.includes(name));
    if (!waiting || isSigningIn) return;
    afterSignIn.current = undefined;
    if (authInstance.isUser) open(waiting);
  };
}
