import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { canGoBack, goBack, navigateToSignIn } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { useShopperChange } from '@/platform/api/userHooks';

/**
 * For a page of signed-in shoppers: `load` runs each time it is shown, and a guest is sent to sign in first, once.
 * Neither happens while the page `isLeaving`. Gives the same step, for trying again.
 */
export function useShopperVisit(load: () => void, isLeaving?: () => boolean): () => void {
  const isFocused = useIsFocused();
  const wasAsked = useRef(false);
  /** The shopper who was here has gone, and nobody has come yet. */
  const isOver = useRef(false);

  const visit = () => {
    if (isLeaving?.()) return;
    if (!authInstance.isGuest) return load();
    // Who comes back without signing in has nothing to see here.
    if (wasAsked.current && canGoBack()) goBack();
    else navigateToSignIn({ isPage: true });
    wasAsked.current = true;
  };

  const visitIfShown = useEffectEvent(() => {
    if (isFocused) visit();
  });
  useEffect(() => visitIfShown(), [isFocused]);

  useShopperChange(() => {
    wasAsked.current = false;
    isOver.current = true;
  });
  // While the page is looked at, the shop may end the session, and another window's shopper may take its place.
  useEffect(() => {
    const subscription = authInstance.user.subscribe((token) => {
      if (!token || !isOver.current) return;
      isOver.current = false;
      visitIfShown();
    });
    return () => subscription.unsubscribe();
  }, []);

  return visit;
}
