import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { AddressFormProps } from '../addressDrawer';
import AddressPage, { type AddressPageProps } from './AddressPage';

/** The address form in the app's drawer. */
export default function OnboardingAddress(props: AddressFormProps) {
  return <AddressPage {...props} ScrollArea={BottomSheetScrollView as AddressPageProps['ScrollArea']} />;
}
