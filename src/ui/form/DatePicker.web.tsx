import { useEffect, useEffectEvent } from 'react';
import { openDialog } from '@/platform/device/browserDialog';
import { noonOf, type DatePickerProps } from './datePickerProps';

/** Year, month and day as a date field writes them. */
const textOf = (date?: Date) =>
  date
    ? [String(date.getFullYear()).padStart(4, '0'), date.getMonth() + 1, date.getDate()]
        .map((part) => String(part).padStart(2, '0'))
        .join('-')
    : '';

function dateOf(text: string): Date {
  const [year, month, day] = text.split('-').map(Number);
  return noonOf(new Date(year, month - 1, day));
}

export function DatePicker({ title, value, minimumDate, maximumDate, onChoose, onDismiss }: DatePickerProps) {
  const choose = useEffectEvent((date: Date) => onChoose(date));
  const dismiss = useEffectEvent(() => onDismiss());
  const open = useEffectEvent(() => {
    const field = document.createElement('input');
    field.type = 'date';
    field.required = true;
    field.setAttribute('aria-label', title);
    field.min = textOf(minimumDate);
    field.max = textOf(maximumDate);
    field.value = textOf(value);
    const close = openDialog({
      title,
      label: 'Choose a date',
      field,
      buttons: [
        { text: 'Cancel', style: 'cancel', onPress: () => dismiss() },
        { text: 'OK', mayClose: () => field.reportValidity(), onPress: () => choose(dateOf(field.value)) },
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

  useEffect(() => open(), []);
  return null;
}
