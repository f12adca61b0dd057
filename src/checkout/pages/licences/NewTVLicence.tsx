import { useEffect, useRef } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, type TextInput, View } from 'react-native';
import { eNavPages, navigateToSignIn, type PageProps } from '@/navigation/navigation';
import { closePages, replaceOwnPage } from '@/navigation/pageSteps';
import { authInstance } from '@/platform/api/clients';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { InputView } from '@/ui/form/InputView';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { SelectionView } from '@/ui/form/SelectionView';
import { Icons } from '@/ui/icons/Icons';
import { InfoView } from '@/ui/InfoView';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { WarningView } from '@/ui/WarningView';
import { tvLicenseAnalyticsHelper } from '../../licenceAnalytics';
import { Footer } from './formWidgets';
import { LINKED, tellOfLicence } from './licenceToasts';
import { styles as shared } from './styles';
import { useVerification } from './useVerification';
import { FIELDS, fieldsOf, LICENCE_TYPES } from './verification';

/** Between the trolley and the checkout: verifies the licence for a TV, or adds what it costs. */
export default function NewTVLicence({ navigation }: PageProps<'NewTVLicence'>) {
  const form = useVerification(function navigateToReviewOrder() {
    tellOfLicence(LINKED);
    replaceOwnPage(navigation, eNavPages.CheckoutReview, {});
  });
  const { licenseType, genericError, warninigViewMessage, showScreenLoader } = form;
  const area = useRef<ScrollView>(null);
  const lastField = useRef<TextInput>(null);

  useComponentMount(() => {
    if (authInstance.isGuest) {
      closePages(navigation);
      navigateToSignIn();
    }
    tvLicenseAnalyticsHelper.callTvLicenseFormStart();
  });
  useShopperChange(() => closePages(navigation));

  useEffect(() => {
    if (genericError) area.current?.scrollTo({ y: 0 });
  }, [genericError]);

  return (
    <KeyboardRoom style={shared.page}>
      <ScrollView
        ref={area}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[shared.container, styles.gaps]}
      >
        <InfoView text="Link a valid tv licence or apply for a new one" />
        {genericError !== '' && (
          <View role="alert" style={styles.failure}>
            <Icons.ErrorIcon width={20} height={20} color={colours.error} />
            <Text style={styles.failureText}>{genericError}</Text>
          </View>
        )}
        <View style={shared.formContainer}>
          <Text weight="700" role="heading" style={shared.heading}>
            {' Select your license type'}
          </Text>
          <View role="radiogroup" aria-label="Select your license type">
            {LICENCE_TYPES.map(({ label, type }) => (
              <SelectionView
                key={type}
                id={type}
                text={label}
                iconSelected={type === licenseType}
                completion={form.choose}
              />
            ))}
          </View>
          {fieldsOf(licenseType).map((key, index, keys) => {
            const { name, maxLength, dropped } = FIELDS[key];
            const isLast = index === keys.length - 1;
            return (
              <InputView
                key={key}
                title={`* ${name}`}
                placeholder={`Enter ${name}`}
                maxLength={maxLength}
                dropped={dropped}
                value={form.values[key] ?? ''}
                error={form.errors[key]}
                autoFocus={index === 0}
                currentRef={isLast ? lastField : undefined}
                returnKeyType={isLast ? 'go' : 'next'}
                onChangeText={(text) => form.edit(key, text)}
                onBlur={() => form.leave(key)}
                onSubmitEditing={isLast ? form.verifyTvLicense : () => lastField.current?.focus()}
              />
            );
          })}
        </View>
        {warninigViewMessage !== '' && (
          <View role="alert" onLayout={() => genericError || area.current?.scrollToEnd()}>
            <WarningView
              text={warninigViewMessage}
              buttonText="Add licence fee and continue"
              action={form.linkTvLicense}
            />
          </View>
        )}
      </ScrollView>
      <Footer primaryButtonText="Verify" linkDisabled={!form.isFormValid} onLinkTVLicence={form.verifyTvLicense} />
      {showScreenLoader && (
        <View style={styles.loader}>
          <ActivityIndicator size="large" color={colours.primary} aria-label="Verifying" />
        </View>
      )}
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  gaps: { gap: spacing.l },
  failure: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  failureText: { flex: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.error },
  loader: { ...StyleSheet.absoluteFill, justifyContent: 'center', backgroundColor: colours.overlay },
});
