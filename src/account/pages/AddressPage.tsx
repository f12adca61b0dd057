import { type ComponentType, type Ref, useEffect, useReducer, useRef, useState } from 'react';
import {
  ActivityIndicator,
  Pressable,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useShopperChange } from '@/platform/api/userHooks';
import { showAlert } from '@/platform/device/alert';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { Logger } from '@/platform/log/logger';
import { locationPermissionGrantService } from '@/platform/permissions';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { DONE } from '@/ui/toast/doneToast';
import { toastService } from '@/ui/toast/toastService';
import type { AddressFormProps } from '../addressDrawer';
import type { GuestAddress } from '../addressRecords';
import { AddressSearch } from '../AddressSearch';
import { addressService } from '../addressService';
import { GeoAddress, type PlacePrediction, type PlaceReply, type PlacesReply } from '../mapsClient';
import { onboardingService } from '../onboardingService';
import { transformPlaceToAddress } from '../placeAddress';
import {
  ADDRESS_FIELDS,
  type AddressField,
  addressReducer,
  EMPTY_FORM,
  FIELD_NAMES,
  NO_MESSAGES,
  withOwnCoordinates,
} from './addressForm';
import { AddressInput } from './AddressInput';
import { NO_ANSWER, type SaveOutcome, saveLicenceAddress, saveProfileAddress } from './saveAddress';
import { useFieldInSight } from './useFieldInSight';

type Page = PageProps<'Address'>;

export interface AddressPageProps extends AddressFormProps {
  navigation?: Page['navigation'];
  /** Its parameters count in place of the properties. */
  route?: Page['route'];
  pageContainerStyle?: StyleProp<ViewStyle>;
  /** What scrolls the fields: a sheet that is dragged has its own. */
  ScrollArea?: ComponentType<ScrollViewProps & { ref?: Ref<ScrollView> }>;
}

const SAVE = { add: 'Add address', edit: 'Edit address', save: 'Save address' };
const SAVED = { add: 'Address added', edit: 'Address edited', save: 'Address saved' };
const BACK_AFTER_MS = 1000;
const MAPS_TIMEOUT_MS = 20000;
/** Nobody waits longer for coordinates that the address may do without. */
const COORDINATES_TIMEOUT_MS = 5000;

/** The one form for an address: typed, found on the map, or taken from where the phone is. */
export default function AddressPage(props: AddressPageProps) {
  const { navigation, route, onPositive, onNegative, updateCoordinates, pageContainerStyle } = props;
  const { type = 'save', address: mode = 'default', addressId } = route?.params ?? props;
  const isForLicence = route?.params?.newTVLicenseFlow === true;
  const ScrollArea = props.ScrollArea ?? ScrollView;
  const [state, dispatch] = useReducer(addressReducer, EMPTY_FORM);
  const [fieldErrors, setFieldErrors] = useState(NO_MESSAGES);
  const [isSaved, setSaved] = useState(false);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isGone = useRef(false);
  const sight = useFieldInSight();
  const { address = {}, missing, enableSubmit, submitLoading } = state;

  useEffect(
    () => () => {
      isGone.current = true;
      clearTimeout(leaving.current);
    },
    [],
  );
  useShopperChange(() => {
    if (route && navigation) closePages(navigation);
  });

  useEffect(() => {
    const fill = () => {
      const known = type === 'edit' && addressService.addresses?.find((listed) => listed.addressId === addressId);
      if (known) dispatch({ type: 'address', data: known, pageType: mode });
      const guestAddress = mode === 'offline' && onboardingService.currentAddress;
      if (guestAddress) dispatch({ type: 'address', data: guestAddress, pageType: mode });
    };
    fill();
    return navigation?.addListener('focus', fill);
  }, [navigation, type, mode, addressId]);

  const edit = (field: AddressField, text: string) => {
    setFieldErrors((messages) => ({ ...messages, [field]: '' }));
    dispatch({ type: 'address', data: { [field]: text }, pageType: mode });
  };

  const take = (place: PlacesReply & PlaceReply) => {
    const found = transformPlaceToAddress(place);
    if (found) dispatch({ type: 'address', data: found, pageType: mode });
  };

  const pick = async ({ place_id }: PlacePrediction) => {
    if (!place_id) return;
    dispatch({ type: 'searchLoading', data: true });
    firebaseAnalytics.logEvent('location_auto_complete');
    try {
      const { data } = await new GeoAddress({ timeout: MAPS_TIMEOUT_MS }).getPlace({ place_id });
      if (data) take(data);
    } catch {
      // The shopper sees that nothing was filled in, and can type or search again.
    }
    dispatch({ type: 'searchLoading', data: false });
  };

  const locate = async () => {
    dispatch({ type: 'geoLoading', data: true });
    await locationPermissionGrantService.requestPermission();
    const permission = locationPermissionGrantService.currentResponse;
    const status = permission?.status.toLowerCase();
    // A browser's question may stay unanswered, and the form can be left while it is open.
    if (permission && status !== 'undetermined' && !isGone.current) {
      if (permission.granted || status === 'granted' || permission.canAskAgain) {
        dispatch({ type: 'geoError', data: false });
        if (await fillFromPosition(take)) dispatch({ type: 'geoError', data: true });
      } else locationPermissionGrantService.showDeniedPopup().catch(() => undefined);
    }
    dispatch({ type: 'geoLoading', data: false });
  };

  const isBuyNow = () => {
    const { routes = [] } = navigation?.getState() ?? {};
    const below = routes[routes.findIndex(({ key }) => key === route?.key) - 1];
    return (below?.params as { buyNow?: boolean } | undefined)?.buyNow === true;
  };

  const finish = (outcome: SaveOutcome) => {
    dispatch({ type: 'submitLoading', data: false });
    if (outcome.kind === 'refused') {
      setFieldErrors((messages) => ({ ...messages, ...outcome.messages }));
      if (outcome.text !== undefined) showAlert({ title: outcome.text || NO_ANSWER });
    } else if (outcome.kind === 'failed') {
      toastService.notify({ text: 'Failed to add address', minorPadding: false, hapticSuccess: false });
    } else {
      setSaved(true);
      toastService.notify({ ...DONE, text: SAVED[type] });
      leaving.current = setTimeout(() => {
        if (navigation?.isFocused()) navigation.goBack();
      }, BACK_AFTER_MS);
    }
  };

  const save = async () => {
    dispatch({ type: 'submitLoading', data: true });
    const position = updateCoordinates ? await positionOf(address) : undefined;
    const finished = { ...address, ...position };
    if (onPositive) onPositive(finished);
    else if (isForLicence && type !== 'edit') finish(await saveLicenceAddress(finished));
    else {
      const sent = position ? finished : withOwnCoordinates(address, state.located);
      finish(await saveProfileAddress(sent, { type, isBuyNow: isBuyNow() }));
    }
  };

  if (submitLoading) {
    return (
      <View style={styles.saving} role="status">
        <ActivityIndicator size="large" color={colours.primary} />
        <Text weight="700" style={styles.savingText}>
          Saving address
        </Text>
      </View>
    );
  }
  return (
    <KeyboardRoom style={styles.page}>
      <ScrollArea
        {...sight.area}
        keyboardShouldPersistTaps="handled"
        style={styles.area}
        contentContainerStyle={[styles.content, pageContainerStyle]}
      >
        <View style={styles.finders}>
          <AddressSearch loading={state.searchLoading} onPlaceSelected={(place) => void pick(place)} />
          <LocationButton isBusy={state.geoLoading} hasFailed={state.geoError} onPress={() => void locate()} />
        </View>
        <View style={styles.divider} />
        {FIELD_NAMES.map((name) => {
          const { label, maxLength, missing: rule } = ADDRESS_FIELDS[name];
          const isCode = name === 'suburbPostcode';
          const isLast = name === 'deliveryInstructions';
          return (
            <View key={name} {...sight.field(name)}>
              <AddressInput
                label={label}
                required={rule !== undefined}
                value={address[name]}
                maxLength={maxLength}
                multiLine={isLast}
                hasError={rule !== undefined && missing?.[rule]}
                errorText={fieldErrors[name]}
                keyboardType={isCode ? 'number-pad' : 'default'}
                returnKeyType={isLast || (isCode && deviceInfo.platform === 'ios') ? 'done' : 'next'}
                onChangeText={(text) => edit(name, isCode ? text.replace(/\D/g, '') : text)}
              />
            </View>
          );
        })}
        {!props.hideDefault && !isForLicence && (
          <Pressable
            role="checkbox"
            aria-checked={address.defaultAddress === true}
            aria-label="Make this address my primary address"
            onPress={() =>
              dispatch({ type: 'address', data: { defaultAddress: !address.defaultAddress }, pageType: mode })
            }
            style={styles.primary}
          >
            <View style={[styles.marker, address.defaultAddress && styles.marked]} />
            <Text weight="700" style={styles.primaryText}>
              Make this address my primary address
            </Text>
          </Pressable>
        )}
      </ScrollArea>
      <View style={styles.footer}>
        {!props.hideNegative && (
          <Button
            text={props.negativeMessage ?? 'Back'}
            look="outlined"
            onPress={onNegative ?? (() => navigation?.goBack())}
            style={styles.button}
          />
        )}
        <Button
          text={typeof props.positiveMessage === 'string' ? props.positiveMessage : SAVE[type]}
          disabled={!enableSubmit || isSaved}
          onPress={() => void save()}
          style={[styles.button, styles.save, enableSubmit && styles.ready]}
        />
      </View>
    </KeyboardRoom>
  );
}

/** Tells whether it failed. */
async function fillFromPosition(take: (place: PlacesReply) => void): Promise<boolean> {
  const maps = new GeoAddress({ timeout: MAPS_TIMEOUT_MS });
  let position;
  try {
    position = await maps.getUserLatLong();
  } catch (error) {
    showAlert({ title: 'Failed to get location', message: 'We were unable to get your location' });
    Logger.error('Address location', { message: 'Failed to get user coords', error });
    return true;
  }
  firebaseAnalytics.logEvent('location_coord_based');
  try {
    const { data } = await maps.getPlaceFromCoords({ lat: position.latitude, long: position.longitude });
    if (data) take(data);
    return false;
  } catch (error) {
    Logger.warn('Address location', { message: 'Google places failure', error });
    return true;
  }
}

/** Where the typed address lies; nothing when the map doesn't know it. */
async function positionOf({ streetAddress, suburb, city, suburbPostcode }: GuestAddress) {
  const query = [streetAddress, suburb, city, suburbPostcode].filter(Boolean).join(' ');
  try {
    const { data } = await new GeoAddress({ timeout: COORDINATES_TIMEOUT_MS }).getPlaceText({ query });
    const location = data.results?.[0]?.geometry?.location;
    return location && { latitude: location.lat, longitude: location.lng };
  } catch {
    return undefined;
  }
}

interface LocationButtonProps {
  isBusy: boolean;
  hasFailed: boolean;
  onPress: () => void;
}

function LocationButton({ isBusy, hasFailed, onPress }: LocationButtonProps) {
  const label = isBusy ? 'Getting location' : hasFailed ? 'Location error' : 'Use location';
  const colour = hasFailed ? colours.error : '#5F6368';
  const Icon = hasFailed ? Icons.Warning : Icons.Track;
  return (
    <Pressable
      onPress={onPress}
      disabled={isBusy}
      role="button"
      aria-label={label}
      aria-busy={isBusy}
      hitSlop={2}
      style={({ pressed }) => [styles.locate, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={colour} />
      ) : (
        <Icon width={20} height={20} color={hasFailed ? colour : colours.text} />
      )}
      <Text style={[styles.locateText, hasFailed && !isBusy && { color: colours.errorText }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  area: { flex: 1 },
  content: { padding: 20, gap: 16 },
  finders: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  locate: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 40 },
  locateText: { fontSize: 14, color: colours.text },
  pressed: { opacity: 0.6 },
  divider: { height: 1, backgroundColor: colours.border },
  primary: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  primaryText: { flexShrink: 1, fontSize: 14, color: colours.text },
  marker: { width: 22, height: 22, borderRadius: 11, borderWidth: 2, borderColor: '#8E8E93' },
  marked: { borderColor: colours.selected, backgroundColor: colours.selected },
  footer: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: colours.border,
    backgroundColor: colours.surface,
  },
  button: { flex: 1, height: 48, borderRadius: radii.m },
  save: { flex: 2, backgroundColor: '#E8EAEE' },
  ready: { backgroundColor: colours.primary },
  saving: { flex: 1, minHeight: 300, alignItems: 'center', justifyContent: 'center', gap: 16 },
  savingText: { fontSize: 16, color: colours.text },
});
