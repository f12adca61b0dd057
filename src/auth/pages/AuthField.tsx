import type { FieldValues } from 'react-hook-form';
import { FormField, type FormFieldProps } from '@/ui/form/FormField';
import { colours } from '@/ui/theme';

/** A field of the pages for signing in and signing up. */
export function AuthField<Values extends FieldValues>(props: FormFieldProps<Values>) {
  return <FormField errorColor={colours.errorText} {...props} />;
}
