import DateTimePicker from '@react-native-community/datetimepicker';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { noonOf, type DatePickerProps } from './datePickerProps';

/** In the page on an iPhone, a calendar dialog on Android. */
export function DatePicker({ title, value, minimumDate, maximumDate, onChoose, onDismiss }: DatePickerProps) {
  return (
    <DateTimePicker
      mode="date"
      display={deviceInfo.platform === 'ios' ? 'inline' : 'calendar'}
      accessibilityLabel={title}
      value={value}
      minimumDate={minimumDate}
      maximumDate={maximumDate}
      onValueChange={(_, date) => onChoose(noonOf(date))}
      onDismiss={onDismiss}
    />
  );
}
