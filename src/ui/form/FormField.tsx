import { useState } from 'react';
import { type FieldPath, type FieldValues, useController, type UseControllerProps } from 'react-hook-form';
import { InputView, type InputViewProps } from './InputView';

export interface FormFieldProps<Values extends FieldValues, Name extends FieldPath<Values> = FieldPath<Values>>
  extends
    Pick<UseControllerProps<Values, Name>, 'control' | 'name' | 'rules'>,
    Omit<InputViewProps, 'value' | 'onChangeText' | 'onBlur'> {
  /** What the form keeps of a changed text. */
  normalise?: (text: string, before: string) => string;
  /** The same where the field goes on showing what was typed: a text that changes under the caret throws it to the end. */
  keptAs?: (text: string) => string;
  /** After the form has the new text. */
  onEdited?: (text: string, before: string) => void;
  onLeft?: () => void;
}

/** A text field of a form, with its error. */
export function FormField<Values extends FieldValues>({
  control,
  name,
  rules,
  normalise = (text) => text,
  keptAs,
  onEdited,
  onLeft,
  error,
  isInvalid,
  maxLength = 200,
  ...input
}: FormFieldProps<Values>) {
  const { field, fieldState } = useController({ control, name, rules });
  const [typed, setTyped] = useState('');
  const message = error ?? fieldState.error?.message;
  return (
    <InputView
      currentRef={field.ref}
      {...input}
      maxLength={maxLength}
      value={keptAs?.(typed) === field.value ? typed : field.value}
      error={message}
      isInvalid={isInvalid || fieldState.error !== undefined || Boolean(error)}
      onChangeText={(text) => {
        const before: string = field.value;
        const kept = (keptAs ?? normalise)(text, before);
        if (keptAs) setTyped(text);
        field.onChange(kept);
        onEdited?.(kept, before);
      }}
      onBlur={() => {
        field.onBlur();
        onLeft?.();
      }}
    />
  );
}
