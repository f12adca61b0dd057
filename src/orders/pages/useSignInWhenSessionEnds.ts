import { useEffect } from 'react';
import { navigateToSignIn } from '@/navigation/navigation';
import { useUser } from '@/platform/api/userHooks';

/** For a list of a shopper's orders: when the shop ends the session, an empty list would be all that they are told. */
export function useSignInWhenSessionEnds(navigation: { isFocused(): boolean }): void {
  const { isGuest } = useUser();
  useEffect(() => {
    if (isGuest && navigation.isFocused()) navigateToSignIn({ isPage: true });
  }, [isGuest, navigation]);
}
