/*
 * Draws the building blocks of an account screen: a titled card that lays its children in one row,
 * with an optional footer below, and pressable tiles to fill that row. A tile takes its icon as
 * children and shows it above its text. The notifications tile builds on the plain one and reads
 * its count from notificationsService through useSubject, so its parent gives it only a press
 * handler.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { notificationsService } from '@/notifications/notificationsService';
import { useSubject } from '@/platform/useSubject';
import { Badge } from '@/ui/Badge';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface ProfileCardProps {
  title: string;
  children: ReactNode;
  footer?: ReactNode;
}

export function ProfileCard({ title, children, footer }: ProfileCardProps) {
  return (
    <View style={styles.card}>
      <Text weight="700" role="heading" aria-level={2} style={styles.title}>
        {title}
      </Text>
      <View style={styles.row}>{children}</View>
      {footer}
    </View>
  );
}

interface ProfileTabProps {
  text: string;
  /** Its icon. */
  children: ReactNode;
  /**
   * A share of the row, which spreads its tiles with space-between. Three at the default 31% take
   * 93% and leave 7% for the gaps; two at 49% leave 2%.
   */
  width?: `${number}%`;
  bottom?: number;
  /**
   * Called with the measured height on the first layout and again when the layout changes. The
   * margin set by bottom is not part of it.
   */
  setHeight?: (height: number) => void;
  onPressed: () => void;
}

/** A way on to one of the account's matters. */
export function ProfileTab({ text, children, width = '31%', bottom = 0, setHeight, onPressed }: ProfileTabProps) {
  return (
    <Pressable
      role="button"
      onPress={onPressed}
      onLayout={({ nativeEvent }) => setHeight?.(nativeEvent.layout.height)}
      style={({ pressed }) => [styles.tab, { width, marginBottom: bottom }, pressed && styles.pressed]}
    >
      <Text weight="700" style={styles.caption}>
        {text}
      </Text>
      {children}
    </Pressable>
  );
}

/** Keeps a row of tiles in line where one is missing. */
export function ProfileTabBlank() {
  return <View style={styles.blank} />;
}

const MOST_COUNTED = 9;

export function NotificationTab({ onPressed }: Pick<ProfileTabProps, 'onPressed'>) {
  const count = useSubject(notificationsService.count$);
  // A count of 9 shows as 9, and 10 shows as 9+. Zero passes through as 0, which the || below
  // turns into undefined, so Badge gets no value.
  const shown = count && (count > MOST_COUNTED ? `${MOST_COUNTED}+` : count);
  return (
    <ProfileTab text="My notifications" width="49%" onPressed={onPressed}>
      <Badge value={shown || undefined} alignment={{ top: -7, right: -10 }}>
        <Icons.Bell width={24} height={24} />
      </Badge>
    </ProfileTab>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.l, gap: spacing.m, borderRadius: radii.l, backgroundColor: colours.surface },
  title: { fontSize: textSizes.title, color: colours.text },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  tab: {
    height: 94,
    // The name is spoken first, then a count on the icon above it.
    flexDirection: 'column-reverse',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.xs,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
  },
  pressed: { backgroundColor: colours.page },
  caption: { fontSize: textSizes.small, lineHeight: 16, textAlign: 'center', color: colours.text },
  blank: { width: '31%', aspectRatio: 1 },
});
