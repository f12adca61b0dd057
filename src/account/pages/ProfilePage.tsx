/*
 * Lays out the account screen as one scroll of cards, from the store card down to account removal,
 * with the sign-out button between them. useProfile supplies the shopper's data, the loading flags
 * and the actions, while the page itself measures a tile to size the current orders beside it.
 * Tiles lead either to another screen through the navigation functions, several after logging an
 * analytics event, or out of the app through openOutside. The orders card waits on its own loading
 * flag, so the other cards do not wait for the orders.
 */
import Constants from 'expo-constants';
import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import {
  navigateToContactUs,
  navigateToEditDetails,
  navigateToFAQ,
  navigateToNotifications,
  navigateToNotificationSettings,
  navigateToOrderDetails,
  navigateToOrderList,
  navigateToReturnsList,
  navigateToTandCs,
} from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { openAddress } from '@/platform/device/opener';
import { Logger } from '@/platform/log/logger';
import { SETTINGS } from '@/platform/settings';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { useLogNameTaps } from '@/ui/useLogNameTaps';
import { CurrentOrders } from './CurrentOrders';
import { IncompleteOrderNotice } from './IncompleteOrderNotice';
import { NotificationTab, ProfileCard, ProfileTab } from './ProfileCard';
import { StoreCard } from './StoreCard';
import { useProfile } from './useProfile';

declare module '@/navigation/routes' {
  interface RouteParams {
    Profile: { keep?: { top?: boolean; bottom?: boolean } };
  }
}

declare module '@/platform/analytics/events' {
  // These names are merged into the shared interface. Undefined stands for an event without
  // parameters, and the calls below pass the name alone.
  interface AnalyticsEvents {
    edit_personal_details: undefined;
    edit_address: undefined;
    view_orders: undefined;
    view_selected_order: undefined;
    view_faq: undefined;
    view_contact_us: undefined;
    view_returns: undefined;
  }
}

/**
 * Spread into the tiles' icons so that they share one size. NotificationTab sets the same 24 by 24
 * for its bell by itself.
 */
const ICON = { width: 24, height: 24 };

/**
 * Pairs of days and hours, one for each row of TradingHours. The first text is also the row's
 * React key, so no two pairs may share it.
 */
const TRADING_HOURS = [
  ['Monday to Friday', '8AM-6PM'],
  ['Saturday', '8AM-6PM'],
  ['Sunday', '9AM-4PM'],
  ['Public Holidays', '9AM-4PM'],
] as const;

/**
 * Hands an address such as mailto: or tel: to the device and records the outcome. Only the result
 * 'opened' counts as success; any other value goes into the warning as the reason. The tiles call
 * it with void because a press handler has nothing to do with the promise.
 */
async function openOutside(url: string) {
  const result = await openAddress(url);
  Logger.info('Interacted with hyperlink url', { opened: result === 'opened', url });
  if (result !== 'opened') console.warn(`Could not open ${url}: ${result}`);
}

/** Everything about the signed-in shopper's account, and the way out of it. */
export default function ProfilePage() {
  // The rest object supplies the actions reload, signOut and closeIncomplete. signingOut both
  // disables the sign-out button and swaps its text for a spinner, so a second press cannot start
  // another sign-out while one runs.
  const { profilePage, loading, orderList, loadingOrders, incomplete, signingOut, ...profile } = useProfile();
  // Height of the View orders tile, reported through its setHeight once it is laid out. Zero means
  // not measured yet, and CurrentOrders then gets 105; a measured 94 gives 94 + 8 = 102. The tile
  // is absent while orders load, so it can report only after that.
  const [tileHeight, setTileHeight] = useState(0);
  const countTap = useLogNameTaps();

  // Given to CurrentOrders as onOpen. The code goes to the order screen but not into the event,
  // which records only that an order was opened.
  const openOrder = (code: string) => {
    firebaseAnalytics.logEvent('view_selected_order');
    navigateToOrderDetails({ code });
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <StoreCard user={profilePage} isLoading={loading} onRetry={profile.reload} />
      <ProfileCard title="My Account">
        <ProfileTab
          text="Personal details"
          width="49%"
          onPressed={() => {
            firebaseAnalytics.logEvent('edit_personal_details');
            // Both tiles of this card open the same edit screen; page picks the part, 1 for
            // personal details and 2 for addresses.
            navigateToEditDetails({ page: 1 });
          }}
        >
          <Icons.ProfileActive {...ICON} />
        </ProfileTab>
        <ProfileTab
          text="My Addresses"
          width="49%"
          onPressed={() => {
            firebaseAnalytics.logEvent('edit_address');
            navigateToEditDetails({ page: 2 });
          }}
        >
          <Icons.MapLocation {...ICON} />
        </ProfileTab>
      </ProfileCard>
      <ProfileCard title="My Orders">
        {loadingOrders ? (
          <ActivityIndicator color={colours.text} aria-label="Loading orders" style={styles.waiting} />
        ) : (
          <>
            <ProfileTab
              text="View orders"
              bottom={orderList.length > 0 ? 18 : 0}
              setHeight={setTileHeight}
              onPressed={() => {
                // Goes through logEventWithFacebook, while the other events on this page use plain
                // logEvent.
                firebaseAnalytics.logEventWithFacebook('view_orders');
                navigateToOrderList({ tracking: false });
              }}
            >
              <Icons.Order {...ICON} />
            </ProfileTab>
            {orderList.length > 0 && (
              <CurrentOrders orders={orderList} height={tileHeight ? tileHeight + 8 : 105} onOpen={openOrder} />
            )}
          </>
        )}
      </ProfileCard>
      <ProfileCard title="Notifications">
        <NotificationTab onPressed={navigateToNotifications} />
        <ProfileTab text="Notification settings" width="49%" onPressed={() => navigateToNotificationSettings()}>
          <Icons.SettingCog {...ICON} />
        </ProfileTab>
      </ProfileCard>
      <ProfileCard
        title="Help Center"
        footer={
          <View style={styles.row}>
            <ProfileTab
              text="Mail us"
              width="49%"
              onPressed={() => void openOutside(`mailto:${SETTINGS.customerCareEmail}`)}
            >
              <Icons.Mail {...ICON} />
            </ProfileTab>
            <ProfileTab
              text="Call us"
              width="49%"
              onPressed={() => {
                // An iPhone asks first, and comes back to the app after the call.
                const scheme = deviceInfo.platform === 'ios' ? 'telprompt' : 'tel';
                // On ios the address starts with telprompt:, on any other platform with tel:.
                void openOutside(`${scheme}:${SETTINGS.customerCareNumber}`);
              }}
            >
              <Icons.PhoneCall {...ICON} />
            </ProfileTab>
          </View>
        }
      >
        <ProfileTab
          text="FAQ's"
          onPressed={() => {
            firebaseAnalytics.logEvent('view_faq');
            navigateToFAQ();
          }}
        >
          <Icons.HelpO {...ICON} />
        </ProfileTab>
        <ProfileTab
          text="Submit enquiry"
          onPressed={() => {
            firebaseAnalytics.logEvent('view_contact_us');
            // Called without arguments here. The Privacy Policy link further down uses the same
            // function with a url and no padding, so a change to its parameters touches both.
            navigateToContactUs();
          }}
        >
          <Icons.Enquiry {...ICON} />
        </ProfileTab>
        <ProfileTab
          text="Returns & Repairs"
          onPressed={() => {
            firebaseAnalytics.logEvent('view_returns');
            navigateToReturnsList();
          }}
        >
          <Icons.Exit {...ICON} />
        </ProfileTab>
      </ProfileCard>
      <Pressable
        role="button"
        aria-label="Sign out"
        aria-busy={signingOut}
        disabled={signingOut}
        onPress={() => void profile.signOut()}
        style={styles.signOut}
      >
        {signingOut ? (
          <ActivityIndicator size="small" color={colours.error} />
        ) : (
          <Text weight="700" style={styles.signOutText}>
            Sign out
          </Text>
        )}
      </Pressable>
      <ProfileCard title="Account Removal" footer={<TradingHours />}>
        <ProfileTab
          text="Request Online"
          width="98%"
          onPressed={() => void openOutside(`${SETTINGS.privacyRequestUrl}/za/brennard/intake`)}
        >
          <Icons.Notes {...ICON} />
        </ProfileTab>
      </ProfileCard>
      <View style={styles.links}>
        <Button
          look="text"
          text="Privacy Policy"
          onPress={() => navigateToContactUs({ url: `${SETTINGS.groupSiteUrl}/privacy-policy-2/`, padding: 0 })}
          textStyle={styles.link}
        />
        <Text style={styles.text}> | </Text>
        <Button look="text" text="Terms & Conditions" onPress={() => navigateToTandCs()} textStyle={styles.link} />
      </View>
      <Pressable onPress={countTap}>
        <Text style={[styles.text, styles.version]}>{`Version: ${Constants.expoConfig?.version ?? ''}`}</Text>
      </Pressable>
      {incomplete && (
        <IncompleteOrderNotice
          {...incomplete}
          onClose={profile.closeIncomplete}
          onOpen={() => {
            // incomplete is a constant of this render, so its code can still be read after the
            // notice has been told to close. This way to an order does not pass through openOrder
            // and logs no view_selected_order event.
            profile.closeIncomplete();
            navigateToOrderDetails({ code: incomplete.code });
          }}
        />
      )}
    </ScrollView>
  );
}

/**
 * Footer of the Account Removal card. The closing days stand in a sentence of their own, so
 * editing TRADING_HOURS does not change them.
 */
function TradingHours() {
  return (
    <View style={styles.hours}>
      <Text weight="700" style={styles.text}>
        Trading hours
      </Text>
      {TRADING_HOURS.map(([days, hours]) => (
        <View key={days} style={styles.row}>
          <Text style={styles.text}>{days}</Text>
          <Text style={styles.text}>{hours}</Text>
        </View>
      ))}
      <Text style={styles.text}>
        {"Telvo is closed on Christmas Day, New Year's Day, Day of Goodwill and Good Friday."}
      </Text>
    </View>
  );
}

/**
 * The waiting height of 94 equals the fixed height of a ProfileTab. A shopper without orders
 * therefore sees the card keep its height when the spinner gives way to the tile; change the two
 * together.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  content: { padding: spacing.m, gap: spacing.m },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  waiting: { flex: 1, height: 94 },
  signOut: { minHeight: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  signOutText: { fontSize: textSizes.title, color: colours.errorText },
  hours: { gap: spacing.s },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  links: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  link: { fontSize: textSizes.body, textDecorationLine: 'underline' },
  version: { paddingVertical: spacing.s, textAlign: 'center' },
});
