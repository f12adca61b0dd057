import { canGoBack, goBack } from '@/app/services/navigation';
import { PageNotice } from './PageNotice';

/** Stands in for a page that failed while it was drawn. */
export function FailedPage({ onRetry }: { onRetry: () => void }) {
  const again = { text: 'Try again', onPress: onRetry };
  return (
    <PageNotice
      title="Ooops!"
      message="Something went wrong on this page."
      actions={canGoBack() ? [again, { text: 'Back', onPress: goBack }] : [again]}
    />
  );
}
