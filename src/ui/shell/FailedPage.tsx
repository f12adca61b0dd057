import { canGoBack, goBack } from '@/navigation/navigation';
import { PageNotice } from './PageNotice';

interface FailedPageProps {
  message?: string;
  onRetry: () => void;
  /** Whether it offers the way to the page before, too. */
  hasBack?: boolean;
}

/** Stands in for a page that failed while it was drawn. */
export function FailedPage({
  message = 'Something went wrong on this page.',
  onRetry,
  hasBack = true,
}: FailedPageProps) {
  const again = { text: 'Try again', onPress: onRetry };
  return (
    <PageNotice
      title="Ooops!"
      message={message}
      actions={hasBack && canGoBack() ? [again, { text: 'Back', onPress: goBack }] : [again]}
    />
  );
}
