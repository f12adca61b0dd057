import { ScrollView, StyleSheet, View } from 'react-native';
import type { CheckoutConsignment } from '@/checkout/records';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import { isTvLicenceFee } from '@/product/tvLicenceProducts';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { radii } from '@/ui/theme';
import { listedEntries, productOf } from '../entryCards';
import { ActionRow, Fact, FRAME, Heading } from './parts';

export type ShowConsignment = (index: number, consignment: CheckoutConsignment) => void;

interface DeliveryGroupsProps {
  consignmentsForDeliver?: CheckoutConsignment[];
  onDeliveryDrawer: ShowConsignment;
}

export function DeliveryGroups({ consignmentsForDeliver = [], onDeliveryDrawer }: DeliveryGroupsProps) {
  return (
    <View style={styles.block}>
      <Heading>Deliveries</Heading>
      {consignmentsForDeliver.map((data, index) => (
        <CheckoutDeliveryGroup
          key={index}
          data={data}
          index={index}
          isCollection={false}
          onShow={() => {
            firebaseAnalytics.logEvent('view_delivery_group');
            onDeliveryDrawer(index, data);
          }}
        />
      ))}
    </View>
  );
}

interface CheckoutDeliveryGroupProps {
  data: CheckoutConsignment;
  index: number;
  isCollection: boolean;
  onShow: () => void;
}

const NEXT_DAY = 'Next Day Pickup\n(Available for orders placed before 12:00 pm)';

/** When the goods of one delivery or pickup are expected, and their pictures. */
export function CheckoutDeliveryGroup({ data, index, isCollection, onShow }: CheckoutDeliveryGroupProps) {
  const products = listedEntries(data, useFlag('isNewTvLicenseEnabled')).map(productOf);
  const title = isCollection ? 'For pickup' : `Delivery ${index + 1}`;
  const isNextDay = isCollection && productOf(data.entries?.[0])?.tradingType?.toLowerCase() === 'normal';
  return (
    <View style={styles.card}>
      <ActionRow text="Show" subject={title} onPress={onShow}>
        <Heading>{title}</Heading>
      </ActionRow>
      <Fact icon={isCollection ? Icons.Browse : Icons.Truck}>
        {`Expected ${isCollection ? 'pickup' : 'delivery'} time: `}
        <Text weight="700">{isNextDay ? NEXT_DAY : data.estimatedFulfilmentDescription}</Text>
      </Fact>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {products.map((product, place) => (
          <DefaultImage
            key={place}
            source={
              isTvLicenceFee(product?.code) ? IMAGES.LINK_TV_LICENCE.TVLicenseImage : { uri: product?.images?.[0]?.url }
            }
            contentFit="contain"
            style={styles.picture}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8, marginTop: 16 },
  card: { padding: 12, paddingTop: 0, borderWidth: 1, borderRadius: radii.m, borderColor: FRAME },
  strip: { gap: 8, paddingTop: 12 },
  picture: { width: 76, height: 76 },
});
