/*
 * Shows the form with which a shopper applies for a new TV licence. The numbers from the route
 * prefill the details, and every input, the licence type included, is bound to that one form.
 * `LicenceFormPage` adds the address and the photo, decides when sending is possible and hands the
 * entries to `applyForTVLicence`. Sending, cancelling and a change of shopper all end in closing
 * the page.
 */
import { type Control, useController } from 'react-hook-form';
import { Pressable, StyleSheet, View } from 'react-native';
import { SupportContact } from '@/help/supportContact';
import type { PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { usePageTitle } from '@/navigation/usePageTitle';
import { useShopperChange } from '@/platform/api/userHooks';
import { capitalize } from '@/platform/personalDetails';
import { FormField } from '@/ui/form/FormField';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, TOUCH_TARGET } from '@/ui/theme';
import { LicenceType, NO_LETTER_OR_DIGIT } from '../../licenceRecords';
import { Divider, Heading } from './formWidgets';
import { MOBILE_NUMBER, REQUIRED, type TVLicenceDetailsValues, useDetailsForm } from './licenceDetails';
import { LicenceFormPage } from './LicenceFormPage';
import { styles as shared } from './styles';
import { useLinkTVLicence } from './useLinkTVLicence';

/**
 * Declares the page's parameters by merging them into the route map. Both numbers are required,
 * while `cartId` is left out for the trolley.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    /** The numbers are personal: they go into no log. */
    ApplyForTVLicence: { cellPhoneNumber: string; idNumber: string; cartId?: string };
  }
}

const TITLE = 'Apply for a TV Licence';

/**
 * Each row is spread over the defaults in the form below, so one without its own `maxLength` or
 * `rules` takes 100 characters and is required. `as const` keeps the names literal, as the form's
 * typed field names need. The `dropped` pattern matches anything but letters and digits, such as
 * the space and the dash in '12 3-4'.
 */
const FIELDS = [
  { name: 'title', title: '*Title' },
  { name: 'name', title: '*Name' },
  { name: 'surname', title: '*Surname' },
  {
    name: 'cellPhoneNumber',
    title: '*Mobile number',
    placeholder: 'Please select',
    maxLength: 10,
    dropped: NO_LETTER_OR_DIGIT,
    rules: MOBILE_NUMBER,
  },
  { name: 'idNumber', title: '*ID Number', maxLength: 13, dropped: NO_LETTER_OR_DIGIT },
  { name: 'enquiry', title: '*Your enquiry', placeholder: 'Subject' },
] as const;

/**
 * Only two of the licence types are offered here; Business and Dealer are missing from the choice.
 */
const TYPES = [
  { label: 'Holiday', type: LicenceType.HolidayHome },
  { label: 'Domestic', type: LicenceType.Domestic },
];

/** For whom the broadcaster knows no licence. The page closes with the answer, whatever that is. */
export default function ApplyForTVLicence({ route: { params }, navigation }: PageProps<'ApplyForTVLicence'>) {
  const details = useDetailsForm(params.cellPhoneNumber, params.idNumber, capitalize);
  const { applyForTVLicence } = useLinkTVLicence();
  // Takes no argument, so it can be given to `then` and to the hooks without passing their values
  // on to `closePages`.
  const close = () => closePages(navigation);
  // The form holds one shopper's personal numbers, so it must not stay open for another.
  useShopperChange(close);
  usePageTitle(TITLE);

  return (
    <LicenceFormPage
      details={details}
      cartId={params.cartId}
      primaryButtonText="Apply for TV licence"
      onSend={(entries, cartId) => applyForTVLicence(entries, cartId).then(close)}
      onCancel={close}
    >
      {({ addressBar, imagePicker }) => (
        <>
          <Text weight="700" role="heading" style={shared.title}>
            {TITLE}
          </Text>
          <Text style={shared.description}>
            To verify your ID and enable online TV purchases, please click on the button below and upload a clear copy
            of your ID document.
          </Text>
          <Text style={shared.description}>
            Alternatively send us a clear copy of your ID to <Text weight="700">{SupportContact.email}</Text> within 24
            hours or call us on <Text weight="700">{SupportContact.number}</Text>.
          </Text>
          <Divider />
          <Heading>Your details</Heading>
          <View style={shared.formContainer}>
            {FIELDS.map((field) => (
              <FormField key={field.name} control={details.control} maxLength={100} rules={REQUIRED} {...field} />
            ))}
          </View>
          <Heading>Licence type</Heading>
          <TypeChoice control={details.control} />
          <Divider />
          {imagePicker}
          <Heading>Please confirm your physical address</Heading>
          {addressBar}
        </>
      )}
    </LicenceFormPage>
  );
}

/**
 * The radio group is no text input, so it is tied to the form by hand. The choice lands in
 * `tvLicenceType` and is sent with the other details.
 */
function TypeChoice({ control }: { control: Control<TVLicenceDetailsValues> }) {
  const { field } = useController({ control, name: 'tvLicenceType' });
  return (
    <View role="radiogroup" aria-label="Licence type">
      {TYPES.map(({ label, type }) => {
        // Exactly one option is marked when the form's value is among the two; with another value
        // neither is.
        const isChosen = type === field.value;
        // Capitalised because JSX takes a lower-case name for a built-in element and not for a
        // variable.
        const Mark = isChosen ? Icons.RadioEnabled : Icons.RadioDisabled;
        return (
          <Pressable
            key={type}
            role="radio"
            aria-checked={isChosen}
            aria-label={label}
            onPress={() => field.onChange(type)}
            style={styles.option}
          >
            <Mark width={22} height={22} color={isChosen ? colours.selected : colours.textMuted} />
            <Text style={shared.description}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The mark is only 22 high, so the row's minimum height provides the area to touch.
 */
const styles = StyleSheet.create({
  option: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, minHeight: TOUCH_TARGET },
});
