import { PageNotice } from '@/ui/shell/PageNotice';

/** In place of what a page of the returns failed to load. */
export function NotLoaded({ what, onRetry }: { what: string; onRetry: () => Promise<void> }) {
  const actions = [{ text: 'Try again', onPress: () => void onRetry() }];
  return <PageNotice title="Ooops!" message={`We could not load ${what}.`} actions={actions} />;
}
