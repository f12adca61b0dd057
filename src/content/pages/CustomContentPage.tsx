import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { goBack, type PageProps } from '@/navigation/navigation';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { renderSlots } from '../renderSlots';
import { loadContentPage, LOADING } from './contentPageLoad';

/** A page that consists of nothing but what editors have put there. */
export default function CustomContentPage({ route }: PageProps<'CCP'>) {
  const { setAppBar } = useContext(BarContainerContext);
  const { pageLabelOrId = '', pageLevel = '' } = route.params ?? {};

  useFocusEffect(
    useCallback(() => setAppBar({ variant: 'search', title: 'Content Page', hideBackButton: false }), [setAppBar]),
  );

  if (!pageLabelOrId && !pageLevel) return <PageNotFound />;
  return <Slots key={`${pageLabelOrId}/${pageLevel}`} pageLabelOrId={pageLabelOrId} pageLevel={pageLevel} />;
}

function Slots({ pageLabelOrId, pageLevel }: { pageLabelOrId: string; pageLevel: string }) {
  const [{ slots, isLoading, hasFailed }, setState] = useState(LOADING);
  useEffect(() => loadContentPage({ pageLabelOrId, pageLevel }, setState), [pageLabelOrId, pageLevel]);

  if (hasFailed) return <PageNotFound />;
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={styles.content}
    >
      {slots.map((slot, index) => {
        const widgets = renderSlots(slot, pageLabelOrId);
        return (
          widgets && (
            <View key={`content_slot_${index}`} style={styles.slot}>
              {widgets}
            </View>
          )
        );
      })}
      {isLoading && <ActivityIndicator size="large" color={colours.text} aria-label="Loading" style={styles.spinner} />}
    </ScrollView>
  );
}

function PageNotFound() {
  return (
    <ErrorPage
      title="Page not found"
      message="We were unable to load the page and this could be on us, we will work on this."
      action={{ label: 'Take me back', onPress: goBack }}
    />
  );
}

interface ErrorPageProps {
  title: string;
  message: string;
  action?: { label: string; onPress: () => void };
}

export function ErrorPage({ title, message, action }: ErrorPageProps) {
  return (
    <View style={styles.error}>
      <Text weight="700" style={styles.errorTitle} role="heading">
        {title}
      </Text>
      <Text style={styles.message}>{message}</Text>
      {action && (
        <Link onPress={action.onPress} style={styles.action}>
          <Text weight="700" style={styles.link}>
            {action.label}
          </Text>
        </Link>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  content: { paddingVertical: spacing.s, gap: spacing.l },
  slot: { gap: spacing.l },
  spinner: { marginVertical: spacing.xxl },
  error: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xxl, gap: spacing.m },
  errorTitle: { fontSize: textSizes.heading, color: colours.text, textAlign: 'center' },
  message: { fontSize: textSizes.body, lineHeight: 21, color: colours.text, textAlign: 'center' },
  action: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
  link: { fontSize: textSizes.body, color: colours.link },
});
