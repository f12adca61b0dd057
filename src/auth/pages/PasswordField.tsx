/*
 * Wraps the ordinary auth field with hidden text and an eye button at its end, passing all other
 * field props through.
 */
import type { FieldValues } from 'react-hook-form';
import { Pressable, StyleSheet } from 'react-native';
import type { FormFieldProps } from '@/ui/form/FormField';
import { Icons } from '@/ui/icons/Icons';
import { TOUCH_TARGET } from '@/ui/theme';
import { AuthField } from './AuthField';

interface PasswordFieldProps<Values extends FieldValues> extends FormFieldProps<Values> {
  /**
   * Held by the parent, not here, so that one press can show or hide several password fields
   * together.
   */
  isShown: boolean;
  onShow: (isShown: boolean) => void;
}

/** Hides what is typed, unless the shopper wants to see it. */
export function PasswordField<Values extends FieldValues>({ isShown, onShow, ...field }: PasswordFieldProps<Values>) {
  // The icon stands for what a press will do, like the label: visible text gets the "disabled" eye
  // and "Hide password".
  const Eye = isShown ? Icons.VisionDisabled : Icons.VisionEnabled;
  return (
    <AuthField
      {...field}
      secureTextEntry={!isShown}
      after={
        <Pressable
          onPress={() => onShow(!isShown)}
          tabIndex={field.tabIndex}
          role="button"
          aria-label={isShown ? 'Hide password' : 'Show password'}
          style={styles.eye}
        >
          <Eye width={22} height={22} />
        </Pressable>
      }
    />
  );
}

const styles = StyleSheet.create({
  eye: { width: TOUCH_TARGET, height: 42, alignItems: 'center', justifyContent: 'center' },
});
