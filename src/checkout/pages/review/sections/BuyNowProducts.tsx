import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CheckoutCart } from '@/checkout/records';
import { useFlag } from '@/platform/useFlag';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { entryCardOf, listedEntries, productOf } from '../entryCards';
import { CheckoutCartCard } from './CheckoutCartCard';
import { Fact, FRAME } from './parts';

interface BuyNowProductsProps {
  cart: CheckoutCart;
  hasSashes: boolean;
  /** A TV licence is linked to the cart. */
  hasLicence: boolean;
  isInvalidCart: boolean;
  onLinkLicence: () => void;
}

export function BuyNowProducts({ cart, hasSashes, hasLicence, isInvalidCart, onLinkLicence }: BuyNowProductsProps) {
  const { consignmentsForDeliver = [], consignmentsForCollect = [], deliveryCost } = cart;
  const hasDiscounts = useFlag('isStaffAndPensionerDiscountEnabled');
  const sash = productOf(consignmentsForDeliver[0]?.deliveryGroups?.[0]?.entries?.[0])?.sashOverlay;
  return (
    <View style={styles.box}>
      {[...consignmentsForDeliver, ...consignmentsForCollect].map((consignment, place) => (
        <View key={place} style={[styles.group, isInvalidCart && styles.soldOut]}>
          {listedEntries(consignment, false).map((entry, index) => (
            <Fragment key={index}>
              {productOf(entry)?.tvLicenceRequired && !hasLicence && <LicenceWarning onPress={onLinkLicence} />}
              <CheckoutCartCard
                {...entryCardOf(entry, hasDiscounts)}
                isInStock={false}
                showSash={hasSashes}
                sashTitle={sash?.sashTitle}
                sashColor={sash?.sashColour}
              />
            </Fragment>
          ))}
          <View style={styles.facts}>
            <Fact icon={Icons.Truck} color={colours.link}>
              {consignment.estimatedFulfilmentDescription}
            </Fact>
            {deliveryCost && deliveryCost.value <= 0 && (
              <Fact icon={Icons.Tick} color={colours.selected}>
                Free delivery
              </Fact>
            )}
          </View>
          {isInvalidCart && (
            <Text weight="700" role="alert" style={styles.soldOutText}>
              Out of stock
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

function LicenceWarning({ onPress }: { onPress: () => void }) {
  return (
    <View style={styles.warning}>
      <View style={styles.badge}>
        <Icons.Warning width={16} height={16} color={colours.surface} />
      </View>
      <Text weight="700" style={styles.warningText}>
        SABC requires a TV Licence
      </Text>
      <Button text="Link licence" onPress={onPress} style={styles.link} textStyle={styles.linkText} />
    </View>
  );
}

const DARK = '#323232';

const styles = StyleSheet.create({
  box: { gap: 10, marginHorizontal: 10, padding: 10, borderRadius: 10, backgroundColor: colours.surface },
  group: { borderWidth: 1, borderRadius: 6, borderColor: FRAME, overflow: 'hidden' },
  soldOut: { borderColor: DARK },
  soldOutText: { padding: 6, fontSize: 14, textAlign: 'center', color: colours.surface, backgroundColor: DARK },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4, padding: 12, paddingTop: 0 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    margin: 8,
    padding: 8,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '#F5DEB6',
    backgroundColor: '#FEF7EA',
  },
  badge: { padding: 6, borderRadius: radii.round, backgroundColor: '#EE9500' },
  warningText: { flex: 1, fontSize: 12, lineHeight: 16, color: colours.text },
  link: { paddingHorizontal: 14, borderRadius: radii.round },
  linkText: { fontSize: 13 },
});
