import DateTimePicker from '@react-native-community/datetimepicker';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { chosenDate, type DatePickerProps } from './datePickerProps';

/** In the page on an iPhone, a dialog on Android. */
export function DatePicker(props: DatePickerProps) {
  const { title, mode = 'date', value, minimumDate, maximumDate, onChoose, onDismiss } = props;
  const displays = deviceInfo.platform === 'ios' ? IN_PAGE : IN_DIALOG;
  return (
    <DateTimePicker
      mode={mode}
      display={displays[mode]}
      is24Hour
      // An iPhone takes its 24 hours from a locale.
      locale={mode === 'time' ? 'en-ZA' : undefined}
      accessibilityLabel={title}
      value={value}
      {...(mode === 'date' && { minimumDate, maximumDate })}
      onValueChange={(_, picked) => onChoose(chosenDate(picked, props))}
      onDismiss={onDismiss}
    />
  );
}

const IN_PAGE = { date: 'inline', time: 'spinner' } as const;
const IN_DIALOG = { date: 'calendar', time: 'clock' } as const;
