import { useState } from 'react';
import { type Control, useForm, type UseFormReturn, useWatch } from 'react-hook-form';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { AddressSearch } from '@/account/AddressSearch';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { FormField } from '@/ui/form/FormField';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { Divider, Footer } from './formWidgets';
import { NO_ADDRESS, type PlaceValues, type TVLicenceAddressValues } from './licenceAddress';
import { styles as shared } from './styles';
import { usePlaceFinder } from './usePlaceFinder';

const LONGEST = 100;

/** The page holds the form: a closed sheet has no content, and what was typed must be there when it opens again. */
export function useAddressForm() {
  const addressForm = useForm<TVLicenceAddressValues>({ defaultValues: NO_ADDRESS });
  const [showTVLicenceAddressForm, setShowTVLicenceAddressForm] = useState(false);
  return { addressForm, showTVLicenceAddressForm, setShowTVLicenceAddressForm };
}

interface TVLicenceAddressFormProps {
  visible: boolean;
  form: UseFormReturn<TVLicenceAddressValues>;
  onClose: () => void;
  onSubmit: (values: TVLicenceAddressValues) => void;
}

export function TVLicenceAddressForm({ visible, form, onClose, onSubmit }: TVLicenceAddressFormProps) {
  const { control, setValue, handleSubmit } = form;
  const { isSearching, isLocating, onPlaceSelected, locate } = usePlaceFinder((place) => {
    for (const name of Object.keys(place) as (keyof PlaceValues)[]) {
      setValue(name, place[name], { shouldValidate: true });
    }
  });
  const submit = handleSubmit((values) => {
    onClose();
    onSubmit(values);
  });
  const header = (
    <Text weight="700" role="heading" style={shared.title}>
      Add new address
    </Text>
  );
  return (
    <GestureDrawer name="Add new address" visible={visible} header={header} onClose={onClose}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[shared.container, styles.fields]}>
        <View style={styles.row}>
          <View style={styles.search}>
            <AddressSearch loading={isSearching} onPlaceSelected={onPlaceSelected} />
          </View>
          <LocationButton isBusy={isLocating} onPress={locate} />
        </View>
        <Divider height={2} radius={0} />
        <RequiredField control={control} name="streetNumber" title="* Street number" />
        <RequiredField control={control} name="streetAddress" title="* Street address" />
        <RequiredField control={control} name="suburb" title="* My suburb" />
        <FormField
          control={control}
          name="buildingNumber"
          title="Complex, building, unit/floor number"
          maxLength={LONGEST}
          rules={togetherWith('buildingName', '* Please enter the complex, building, unit/floor number')}
        />
        <FormField
          control={control}
          name="buildingName"
          title="Complex or building name"
          maxLength={LONGEST}
          rules={togetherWith('buildingNumber', '* Please enter the complex or building name')}
        />
        <RequiredField control={control} name="city" title="* City/Town" />
        <RequiredField control={control} name="postalCode" title="* Postal code" />
        <RequiredField control={control} name="province" title="* Province" />
      </ScrollView>
      <Footer primaryButtonText="Add address" onLinkTVLicence={() => void submit()} onCancel={onClose} />
    </GestureDrawer>
  );
}

/** A building's number and name are given both, or neither. */
const togetherWith = (other: 'buildingName' | 'buildingNumber', message: string) => ({
  validate: (text: string, values: TVLicenceAddressValues) => text !== '' || values[other] === '' || message,
  deps: other,
});

const isFilled = (text: string) => text.trim() !== '';

interface RequiredFieldProps {
  control: Control<TVLicenceAddressValues>;
  name: keyof TVLicenceAddressValues;
  title: string;
}

/** Says so whenever it is empty, not only after a submit. */
function RequiredField({ control, name, title }: RequiredFieldProps) {
  const text = useWatch({ control, name });
  return (
    <FormField
      control={control}
      name={name}
      title={title}
      maxLength={LONGEST}
      rules={{ validate: isFilled }}
      error={isFilled(text) ? undefined : 'This Field is required'}
    />
  );
}

function LocationButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const text = isBusy ? 'Getting location' : 'Use location';
  return (
    <Pressable
      role="button"
      aria-label={text}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={styles.location}
    >
      {isBusy ? <ActivityIndicator size="small" color={colours.textMuted} /> : <Icons.Track width={20} height={20} />}
      <Text style={[styles.locationText, isBusy && styles.busy]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  fields: { paddingTop: 0 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.m },
  // On a small phone it takes the whole line, so that its words are not cut.
  search: { flexGrow: 1, flexBasis: 190, flexDirection: 'row' },
  location: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, minHeight: TOUCH_TARGET },
  locationText: { fontSize: textSizes.body, color: colours.text },
  busy: { color: colours.textMuted },
});
