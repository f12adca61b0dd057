import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';
import { FRAME, Heading } from './parts';

interface CheckoutDeliveryModeProps {
  isPickUp: boolean;
  eligibleDeliver: boolean;
  eligibleCollection: boolean;
  disabled: boolean;
  /** Also for a method that is not to be had, so that the page can say why. */
  onPress: (toPickup: boolean, isNotEligible: boolean) => void;
}

const TITLE = 'Choose a delivery method';

export function CheckoutDeliveryMode(props: CheckoutDeliveryModeProps) {
  const methods = [
    { label: 'Delivery', Icon: Icons.Truck, isPickUp: false, isEligible: props.eligibleDeliver },
    { label: 'Pickup', Icon: Icons.Collection, isPickUp: true, isEligible: props.eligibleCollection },
  ];
  return (
    <View style={styles.card}>
      <Heading>{TITLE}</Heading>
      <View role="radiogroup" aria-label={TITLE} style={styles.pills}>
        {methods.map(({ label, Icon, isPickUp, isEligible }) => {
          const isSelected = isPickUp === props.isPickUp;
          return (
            <Pressable
              key={label}
              onPress={() => !isSelected && props.onPress(isPickUp, !isEligible)}
              disabled={props.disabled}
              role="radio"
              aria-checked={isSelected}
              aria-label={isEligible ? label : `${label} (unavailable)`}
              style={[styles.pill, isEligible ? styles.open : styles.closed, isSelected && styles.selected]}
            >
              {isEligible && <Icon width={20} height={20} color={colours.text} />}
              <View>
                <Text weight="700" style={[styles.label, !isEligible && styles.grey]}>
                  {label}
                </Text>
                {!isEligible && <Text style={[styles.small, styles.grey]}>(unavailable)</Text>}
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: 10,
    marginTop: 10,
    padding: 14,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: FRAME,
    backgroundColor: colours.surface,
  },
  pills: { flexDirection: 'row', gap: 12 },
  pill: {
    flex: 1,
    height: TOUCH_TARGET,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: radii.round,
  },
  open: { borderColor: colours.text },
  closed: { borderColor: '#EDEFF2', backgroundColor: '#EDEFF2' },
  selected: { borderColor: colours.primary, backgroundColor: colours.primary },
  label: { fontSize: 15, lineHeight: 18, textAlign: 'center', color: colours.text },
  small: { fontSize: 12, lineHeight: 14 },
  grey: { color: '#91A0B0' },
});
