import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { StyleSheet, View } from 'react-native';
import type { CheckoutConsignment } from '@/checkout/records';
import { useFlag } from '@/platform/useFlag';
import { Icons } from '@/ui/icons/Icons';
import { colours, radii } from '@/ui/theme';
import { entryCardOf, feeNameOf, listedEntries } from './entryCards';
import { CheckoutCartCard } from './sections/CheckoutCartCard';
import { DELIVERY_ONLY, Fact, Heading, Note, PICKUP_POSSIBLE } from './sections/parts';

interface DeliveryDrawerProps {
  isCollectionDrawer: boolean;
  /** Some of the order is picked up. */
  hasCollection: boolean;
  splitDelivery: boolean;
  item: CheckoutConsignment;
  /** From 1. */
  deliveryGroupNumber: number;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    CheckoutConsignmentDeliver: DeliveryDrawerProps;
    CheckoutConsignmentCollection: DeliveryDrawerProps;
  }
}

/** The goods of one delivery or pickup, line by line. */
export default function DeliveryDrawer(props: DeliveryDrawerProps) {
  const { isCollectionDrawer, item } = props;
  const namesFees = useFlag('isNewTvLicenseEnabled');
  const hasDiscounts = useFlag('isStaffAndPensionerDiscountEnabled');
  const note = isCollectionDrawer ? PICKUP_POSSIBLE : props.hasCollection && DELIVERY_ONLY;
  return (
    <BottomSheetScrollView contentContainerStyle={styles.list}>
      {note && <Note>{note}</Note>}
      {!props.splitDelivery && (
        <View style={styles.header}>
          <Heading>{isCollectionDrawer ? 'Pickup' : `Delivery ${props.deliveryGroupNumber}`}</Heading>
          <Fact icon={Icons.Truck} color={colours.link} isBold>
            {item.estimatedFulfilmentDescription}
          </Fact>
        </View>
      )}
      {listedEntries(item, namesFees).map((entry, index) => {
        const card = entryCardOf(entry, hasDiscounts);
        const name = (namesFees && feeNameOf(entry)) || card.formattedProductName;
        return <CheckoutCartCard key={index} {...card} formattedProductName={name} isInStock />;
      })}
    </BottomSheetScrollView>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 32 },
  header: { gap: 6, padding: 14, borderRadius: radii.m, backgroundColor: colours.surface },
});
