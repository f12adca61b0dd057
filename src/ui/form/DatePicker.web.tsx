import { useEffect, useEffectEvent } from 'react';
import { openDialog } from '@/platform/device/browserDialog';
import { chosenDate, type DatePickerProps, timeTextOf } from './datePickerProps';

/** Year, month and day as a date field writes them. */
const textOf = (date?: Date) =>
  date
    ? [String(date.getFullYear()).padStart(4, '0'), date.getMonth() + 1, date.getDate()]
        .map((part) => String(part).padStart(2, '0'))
        .join('-')
    : '';

function dateOf({ type, value }: HTMLInputElement): Date {
  if (type === 'time') return new Date(`2000-01-01T${value}`);
  const [year, month, day] = value.split('-').map(Number);
  return new Date(year, month - 1, day, 12);
}

export function DatePicker(props: DatePickerProps) {
  const { title, mode = 'date', value, minimumDate, maximumDate, onChoose, onDismiss } = props;
  const choose = useEffectEvent((picked: Date) => onChoose(chosenDate(picked, props)));
  const dismiss = useEffectEvent(() => onDismiss());
  const open = useEffectEvent(() => {
    const field = document.createElement('input');
    field.type = mode;
    field.required = true;
    field.setAttribute('aria-label', title);
    if (mode === 'time') field.value = timeTextOf(value);
    else {
      field.min = textOf(minimumDate);
      field.max = textOf(maximumDate);
      field.value = textOf(minimumDate && value < minimumDate ? minimumDate : value);
    }
    const close = openDialog({
      title,
      label: `Choose a ${mode}`,
      field,
      buttons: [
        { text: 'Cancel', style: 'cancel', onPress: () => dismiss() },
        { text: 'OK', mayClose: () => field.reportValidity(), onPress: () => choose(dateOf(field)) },
      ],
      cancelable: true,
      onDismiss: () => dismiss(),
    });
    try {
      field.showPicker();
    } catch {
      // Only straight after a press does the browser open its calendar by itself; the field opens it too.
    }
    return close;
  });

  useEffect(() => open(), [mode]);
  return null;
}
