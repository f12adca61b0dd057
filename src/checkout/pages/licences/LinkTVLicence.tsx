/*
 * Shows the form that links an existing TV licence to a purchase. `LicenceFormPage` gathers
 * address and photo and calls back with all entries, and `linkTVLicence` sends them. Guests are
 * sent to sign in first and come back to this page, whereas a signed-in shopper who changes closes
 * it.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { userService } from '@/account/userService';
import { navigateToSignIn, type PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { usePageTitle } from '@/navigation/usePageTitle';
import { authInstance } from '@/platform/api/clients';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { Logger } from '@/platform/log/logger';
import { Text } from '@/ui/Text';
import { Details } from './Details';
import { Divider, Heading } from './formWidgets';
import { useDetailsForm } from './licenceDetails';
import { LicenceFormPage } from './LicenceFormPage';
import { styles } from './styles';
import { useLinkTVLicence } from './useLinkTVLicence';

/**
 * The parameters as a whole may be absent at runtime, which is why the page reads them with `?.`.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    /** The cart of a buy-now. */
    LinkTVLicence: { cartId?: string };
  }
}

const TITLE = 'Link TV Licence';

/** Links the shopper's licence to the purchase of a TV. Who has none goes on to apply. */
export default function LinkTVLicence({ route, navigation }: PageProps<'LinkTVLicence'>) {
  const details = useDetailsForm();
  const { linkTVLicence } = useLinkTVLicence();
  /** A guest has entered nothing, and finds the page again after signing in. */
  const isShoppers = useRef(false);

  usePageTitle(TITLE);
  useComponentMount(() => {
    Logger.info('TV Licence', route);
    // Started without waiting, so the form can be used at once.
    void userService.fetchUserInfo();
  });
  // Runs at every focus, so also on the way back from signing in. `useCallback` keeps the function
  // the same between renders; a new one each time would run the effect after every render.
  useFocusEffect(
    useCallback(() => {
      // For a guest this stays false, so signing in does not close the page. On the return it
      // becomes true, and from then on a change of shopper does.
      isShoppers.current = authInstance.isUser;
      if (authInstance.isGuest) navigateToSignIn({ isPage: true });
    }, []),
  );
  useShopperChange(() => {
    // Read from a ref, so the value is that of the last focus and not of the last render.
    if (isShoppers.current) closePages(navigation);
  });

  return (
    <LicenceFormPage
      details={details}
      cartId={route.params?.cartId}
      primaryButtonText="Link TV licence"
      onSend={async (entries, cartId) => {
        // Closes only when linking reports success; otherwise the page stays with its entries.
        // `navigation` is handed over so that `linkTVLicence` can move on to another page itself.
        if (await linkTVLicence(entries, navigation, cartId)) closePages(navigation);
      }}
      onCancel={() => closePages(navigation)}
    >
      {({ addressBar, imagePicker }) => (
        <>
          <Text weight="700" role="heading" style={styles.title}>
            {TITLE}
          </Text>
          <Text style={styles.description}>
            Please enter your details to allow us to link your existing SABC TV licence to this TV purchase.
          </Text>
          <Text style={styles.description}>
            Please note: The linking of your TV Licence is only valid for the next 24 hours.
          </Text>
          <Divider />
          <Heading>Your details</Heading>
          <Details control={details.control} setValue={details.setValue} />
          {addressBar}
          <Divider />
          {imagePicker}
        </>
      )}
    </LicenceFormPage>
  );
}
