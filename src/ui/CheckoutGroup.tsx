import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

export interface CheckoutGroupProps {
  title?: string;
  /** Stays in sight while the card is closed. */
  subTitle?: ReactNode;
  children?: ReactNode;
  /** Starts closed, with a caret beside the title. */
  showExpandable?: boolean;
  onExpand?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A titled white card for one part of an order. */
export function CheckoutGroup({
  title,
  subTitle,
  children,
  showExpandable = false,
  onExpand,
  style,
}: CheckoutGroupProps) {
  const [expand, setExpand] = useState(!showExpandable);

  const toggle = () => {
    setExpand(!expand);
    onExpand?.();
  };
  return (
    <View style={[styles.card, style]}>
      {!!title && (
        <View style={styles.head}>
          <Text weight="700" role="heading" style={styles.title}>
            {title}
          </Text>
          {showExpandable && (
            <Pressable
              onPress={toggle}
              hitSlop={12}
              role="button"
              aria-label={`${expand ? 'Close' : 'Open'} ${title}`}
              aria-expanded={expand}
            >
              <Icons.CaretDown width={20} height={20} color="#000000" style={expand && styles.open} />
            </Pressable>
          )}
        </View>
      )}
      {subTitle}
      {/* What is closed stays mounted: it may hold what the shopper has entered. */}
      <View style={!expand && styles.closed}>{children}</View>
    </View>
  );
}

export default CheckoutGroup;

const styles = StyleSheet.create({
  card: {
    marginHorizontal: 10,
    padding: 14,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: '#E5F1FF',
    backgroundColor: colours.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 10 },
  title: { flexShrink: 1, fontSize: 18, lineHeight: 24, color: colours.text },
  open: { transform: [{ rotate: '180deg' }] },
  closed: { display: 'none' },
});
