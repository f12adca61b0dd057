import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { navigateToReturnPolicy, type PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { useParametersCount } from '@/navigation/useParametersCount';
import { useBackKey } from '@/platform/device/backKey';
import { useSubject } from '@/platform/useSubject';
import { Button } from '@/ui/Button';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { radii, spacing } from '@/ui/theme';
import { useCloseOnShopperChange } from '../useCloseOnShopperChange';
import { CollectionDetails } from './CollectionDetails';
import { EntryStep } from './EntryStep';
import { FooterButton } from './FooterButton';
import { NotLoaded } from './NotLoaded';
import { enableSubmit, OpenReturn } from './openReturn';
import { entryOf } from './returnEditor';
import { ReturnPolicyButton } from './ReturnPolicyButton';
import { returnStyles } from './returnStyles';
import { StepCount } from './StepCount';

/** The ticked lines of an order one after the other, then their collection. */
export default function ReturnDetailsPage(props: PageProps<'ReturnsDetails'>) {
  useCloseOnShopperChange(props.navigation);
  return <Steps key={useParametersCount(props.route.params)} {...props} />;
}

function Steps({ route, navigation }: PageProps<'ReturnsDetails'>) {
  const close = () => closePages(navigation);
  const [open] = useState(() => new OpenReturn(route.params?.order ?? '', close));
  const view = useSubject(open.view$);
  useEffect(() => open.open(), [open]);
  useBackKey(() => open.stepBack(), useIsFocused());

  const { currentStep, returnEntries, collection, enableEdit, hasFailed, isSubmitting } = view;
  const entry = entryOf(view);
  const isReady = enableSubmit(view);
  return (
    <KeyboardRoom style={returnStyles.page}>
      <View style={returnStyles.top}>
        <StepCount currentStep={currentStep} totalSteps={returnEntries.length || 1} />
        <ReturnPolicyButton disabled={!enableEdit} onPress={navigateToReturnPolicy} />
      </View>
      {entry ? (
        <ScrollView
          key={collection ? 'collection' : entry.entry}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={returnStyles.content}
        >
          {collection ? (
            <CollectionDetails collection={collection} disabled={!enableEdit} />
          ) : (
            <EntryStep open={open} view={view} entry={entry} />
          )}
        </ScrollView>
      ) : hasFailed ? (
        <NotLoaded what="your return" onRetry={() => open.load()} />
      ) : (
        <ActivityIndicator size="large" color="#2F80ED" aria-label="Loading" style={styles.loading} />
      )}
      <View style={returnStyles.footer}>
        <Button look="outlined" text="Cancel" onPress={close} style={styles.cancel} />
        <FooterButton
          text="Submit item for return"
          isReady={isReady}
          disabled={!isReady || !enableEdit}
          busy={isSubmitting}
          onPress={() => void open.onSubmit()}
        />
      </View>
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1 },
  cancel: { height: 48, paddingHorizontal: spacing.l, borderRadius: radii.round },
});
