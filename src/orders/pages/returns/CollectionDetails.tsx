import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { useSubject } from '@/platform/useSubject';
import { DatePicker } from '@/ui/form/DatePicker';
import { timeTextOf } from '@/ui/form/datePickerProps';
import { InputView } from '@/ui/form/InputView';
import { Text } from '@/ui/Text';
import { colours, spacing } from '@/ui/theme';
import type { ReturnCollection } from './returnCollection';
import { firstPickUp, pickUpDayOf } from './returnRules';
import { returnStyles } from './returnStyles';
import { TextIcon } from './TextIcon';
import { ValidationMessage } from './ValidationMessage';

const CONTACT = [
  { field: 'name', title: 'Name', placeholder: 'Enter name' },
  { field: 'contactNumber', title: 'Contact number', placeholder: 'Enter cell' },
  { field: 'email', title: 'Email address', placeholder: 'Enter email' },
] as const;

/** Where and when the courier fetches the goods, and whom to ask for. */
export function CollectionDetails({ collection, disabled }: { collection: ReturnCollection; disabled: boolean }) {
  const view = useSubject(collection.view$);
  const [openedAt] = useState(() => new Date());
  /** The mode of the picker, while it is shown. */
  const [mode, setMode] = useState<'date' | 'time'>();
  useEffect(() => collection.open(), [collection]);

  const { address, date, minDate } = view;
  const dateValue = date ? pickUpDayOf(date) : 'Select a date';
  const timeValue = date ? timeTextOf(date) : 'Select a time';
  const isOff = disabled || !view.isLoaded;
  const hidePicker = () => setMode(undefined);
  const togglePicker = (pressed: typeof mode) => setMode(mode === pressed ? undefined : pressed);
  const pickerChange = (chosen: Date) => {
    // On an iPhone it lies in the page, and stays.
    if (deviceInfo.platform !== 'ios') hidePicker();
    void collection.setDate(chosen);
  };
  const handleAddressPress = () => {
    hidePicker();
    drawerStackService.openDrawer('AddressDrawer', {
      onSelected: (addressId, formattedAddress) => void collection.handleAddressSelect(addressId, formattedAddress),
    });
  };

  return (
    <>
      <View style={styles.row}>
        <Text weight="700" role="heading" style={returnStyles.heading}>
          Collection details
        </Text>
        {!view.isLoaded && <ActivityIndicator color={colours.link} aria-label="Loading" />}
      </View>
      <Text weight="700" style={returnStyles.label}>
        Address
      </Text>
      <TextIcon
        label="Address"
        value={address || 'Select an address'}
        icon="chevron-down"
        disabled={isOff}
        onPress={handleAddressPress}
      />
      <View style={styles.row}>
        <TextIcon
          label="Date"
          value={dateValue}
          icon="calendar"
          disabled={isOff}
          onPress={() => togglePicker('date')}
          style={styles.half}
        />
        <TextIcon
          label="Time"
          value={timeValue}
          icon="clock-o"
          disabled={isOff}
          onPress={() => togglePicker('time')}
          style={styles.half}
        />
      </View>
      {date && date < minDate && (
        <ValidationMessage msg={`The earliest collection is on ${pickUpDayOf(minDate)} at ${timeTextOf(minDate)}.`} />
      )}
      {mode && !isOff && (
        <DatePicker
          title={`Collection ${mode}`}
          mode={mode}
          keepsTime
          value={date ?? firstPickUp(openedAt, minDate)}
          minimumDate={minDate}
          onChoose={pickerChange}
          onDismiss={hidePicker}
        />
      )}
      <Text weight="700" role="heading" style={[returnStyles.heading, styles.contact]}>
        Contact details
      </Text>
      {CONTACT.map(({ field, title, placeholder }) => (
        <InputView
          key={field}
          title={title}
          placeholder={placeholder}
          value={view[field]}
          maxLength={255}
          blurOnSubmit
          readOnly={isOff}
          onFocus={hidePicker}
          onChangeText={(text) => collection.type(field, text)}
          onBlur={isOff ? undefined : () => void collection.saveText(field)}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m },
  half: { flex: 1 },
  contact: { marginTop: spacing.m },
});
