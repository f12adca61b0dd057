import { Pressable, StyleSheet, View } from 'react-native';
import { eNavPages, navigateToNotificationSettings } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { Icons } from '@/ui/icons/Icons';
import { TopBar } from '@/ui/shell/TopBar';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { type InboxSection, KNOWN_TYPES, type KnownType, NOTIFICATION_TYPES } from './inboxSections';

export function NotificationTopBar() {
  return (
    <TopBar variant="custom" backgroundColor={colours.surface} style={styles.bar}>
      <View />
      <Text weight="700" role="heading" style={styles.barTitle}>
        My notifications
      </Text>
      <Pressable
        onPress={navigateToNotificationSettings}
        role="button"
        aria-label="Notification settings"
        style={styles.cog}
      >
        <Icons.SettingCog width={24} height={24} />
      </Pressable>
    </TopBar>
  );
}

const CHIPS = [
  { type: undefined, title: 'All' },
  ...KNOWN_TYPES.map((type) => ({ type, ...NOTIFICATION_TYPES[type] })).filter((chip) => chip.showInQuickLinks),
];

interface QuickLinkProps {
  selectedFilter?: KnownType;
  onLink: (type?: KnownType) => void;
}

export function NotificationQuickLink({ selectedFilter, onLink }: QuickLinkProps) {
  return (
    <View role="tablist" style={styles.chips}>
      {CHIPS.map(({ type, title }) => (
        <Pressable
          key={title}
          onPress={() => {
            firebaseAnalytics.setPage(eNavPages.Notifications, `${eNavPages.Notifications} > ${title}`);
            onLink(type);
          }}
          role="tab"
          aria-selected={type === selectedFilter}
          style={styles.chipTarget}
        >
          <View style={[styles.chip, type === selectedFilter && styles.chosen]}>
            <Text weight="700" style={styles.chipTitle}>
              {title}
            </Text>
          </View>
        </Pressable>
      ))}
    </View>
  );
}

interface HeaderProps extends Pick<InboxSection, 'type' | 'title' | 'subtitle'> {
  onDismiss: (type?: KnownType) => void;
}

export function NotificationHeader({ type, title, subtitle, onDismiss }: HeaderProps) {
  const ask = () =>
    dialogPopupService.showDialog({
      title: 'Clear this category',
      message: `Are you sure you want to remove all notifications in the ${title} category?`,
      primaryText: 'Yes',
      primaryAction: () => onDismiss(type),
      secondaryText: 'No',
      secondaryAction: () => undefined,
      onClose: () => undefined,
    });
  return (
    <View>
      <View style={styles.header}>
        <Text weight="700" role="heading" style={styles.title}>
          {title}
        </Text>
        <Pressable onPress={ask} role="button" aria-label={`Clear ${title}`} style={styles.clear}>
          <Text style={styles.clearText}>Clear</Text>
        </Pressable>
      </View>
      {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
    </View>
  );
}

export function NotificationEmpty() {
  return (
    <View style={styles.empty}>
      <Icons.OpenBox />
      <Text weight="700" role="heading" style={styles.title}>
        No new notifications
      </Text>
      <Text style={styles.emptyText}>
        Notifications regarding your orders and promotions, as well as coupon notifications will appear here.
      </Text>
    </View>
  );
}

const target = { minWidth: TOUCH_TARGET, height: TOUCH_TARGET, justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  bar: { flex: 1 },
  barTitle: { fontSize: textSizes.heading, color: colours.text },
  cog: { ...target, marginLeft: -20, alignItems: 'flex-end' },
  chips: { flexDirection: 'row', justifyContent: 'center', paddingBottom: 4, backgroundColor: colours.surface },
  chipTarget: target,
  chip: { alignItems: 'center', paddingHorizontal: 10, paddingVertical: 7, borderRadius: radii.round },
  chosen: { backgroundColor: '#ffdd00' },
  chipTitle: { fontSize: 13, color: colours.text },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 18, color: colours.text },
  clear: { ...target, alignItems: 'flex-end' },
  clearText: { fontSize: textSizes.body, color: colours.error, textDecorationLine: 'underline' },
  subtitle: { marginTop: -6, marginBottom: spacing.m, fontSize: textSizes.body, color: colours.textMuted },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.m },
  emptyText: { maxWidth: 270, fontSize: textSizes.body, lineHeight: 20, textAlign: 'center', color: colours.text },
});
