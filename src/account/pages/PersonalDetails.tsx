import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { Identity } from '@/platform/identity';
import { Insider } from '@/platform/marketing/insider';
import { PageNotice } from '@/ui/shell/PageNotice';
import { colours } from '@/ui/theme';
import { type DetailsForm, detailsOf } from '../detailsRules';
import { ProfilePageService } from '../profileService';
import { normaliseUserDates } from '../userService';
import { PersonalDetailsForm } from './PersonalDetailsForm';

interface Loaded {
  details: DetailsForm;
  /** Exactly as the shop sent it; it goes back like that when it can't be changed. */
  originalDOB?: string;
}

const identity = new Identity();

/** The shopper's record, and the form for it as soon as it is there: what isn't known can't be overwritten. */
export function PersonalDetails({ onClose }: { onClose: () => void }) {
  const [loaded, setLoaded] = useState<Loaded>();
  const [hasFailed, setFailed] = useState(false);

  const load = async () => {
    const isWanted = identity.remember();
    setFailed(false);
    try {
      const { data } = await ProfilePageService.getProfile();
      if (!isWanted()) return;
      if (!data) throw new Error('The reply holds no profile');
      if (data.customerId) firebaseAnalytics.setUserId(data.customerId);
      Insider.loginCurrentUser(data);
      PaymentOptionsService.loadPaymentOptions().catch(() => undefined);
      const originalDOB = data.dateOfBirth;
      setLoaded({ details: detailsOf(normaliseUserDates(data)), originalDOB });
    } catch {
      if (isWanted()) setFailed(true);
    }
  };
  useComponentMount(() => void load());
  useShopperChange(() => {
    setLoaded(undefined);
    setFailed(true);
  });

  if (loaded) return <PersonalDetailsForm {...loaded} onClose={onClose} />;
  if (hasFailed) {
    return (
      <PageNotice
        title="Ooops!"
        message="We could not load your details."
        actions={[{ text: 'Try again', onPress: () => void load() }]}
      />
    );
  }
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
    </View>
  );
}

const styles = StyleSheet.create({ waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
