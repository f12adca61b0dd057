import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { usePageTitle } from '@/navigation/usePageTitle';
import { useSubject } from '@/platform/useSubject';
import { colours, spacing } from '@/ui/theme';
import { notificationsService } from '../notificationsService';
import type { NotificationMessage } from '../records';
import { inboxSections, type KnownType, knownTypeOf, readable } from './inboxSections';
import { NotificationEmpty, NotificationHeader, NotificationQuickLink, NotificationTopBar } from './inboxWidgets';
import { NotificationItem } from './NotificationItem';

/** One after the other, up to the first that fails, and only while their inbox is open. True when all have gone. */
async function deleteMessages(inbox: string | undefined, messages: readonly NotificationMessage[]): Promise<boolean> {
  try {
    for (const { documentId } of messages) {
      if (!documentId || notificationsService.uuid !== inbox) return false;
      await notificationsService.deleteMessageByKey(documentId);
    }
    return true;
  } catch {
    return false;
  }
}

/** The shopper's inbox, in sections by type. */
export default function NotificationPage() {
  usePageTitle('My notifications');
  const { setAppBar } = useContext(BarContainerContext);
  const inbox = useSubject(notificationsService.uuid$);
  const messages = useSubject(notificationsService.messages$).map(readable);
  const [selected, setSelected] = useState<KnownType>();
  const sections = inboxSections(messages, selected);

  useFocusEffect(
    useCallback(() => {
      const children = <NotificationTopBar />;
      setAppBar({ variant: 'custom', mode: 'light', hideBackButton: false, spacerWidth: 0, children });
    }, [setAppBar]),
  );

  const clear = (type?: KnownType) => {
    const ofType = messages.filter((message) => knownTypeOf(message) === type);
    void deleteMessages(inbox, ofType);
  };

  return (
    <View style={styles.page}>
      <NotificationQuickLink selectedFilter={selected} onLink={setSelected} />
      {sections.length === 0 ? (
        <NotificationEmpty />
      ) : (
        <SectionList
          // Another choice begins at its top.
          key={selected}
          sections={sections}
          // Not by place: a row keeps its swipe while messages come and go above it.
          keyExtractor={({ documentId }) => String(documentId)}
          renderSectionHeader={({ section: { type, title, subtitle } }) => (
            <NotificationHeader type={type} title={title} subtitle={subtitle} onDismiss={clear} />
          )}
          renderItem={({ item }) => (
            <NotificationItem message={item} onDismiss={(message) => deleteMessages(inbox, [message])} />
          )}
          stickySectionHeadersEnabled={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.list}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  list: { paddingHorizontal: 20, paddingVertical: spacing.s },
});
