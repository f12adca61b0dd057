import { canGoBack, goBack, navigateToHome } from '@/navigation/navigation';
import { PageNotice } from './PageNotice';

/** Stands in for every page that is still to come. */
export function UnbuiltPage() {
  return (
    <PageNotice
      title="Coming soon"
      message="We are still working on this page."
      actions={[canGoBack() ? { text: 'Back', onPress: goBack } : { text: 'Home', onPress: navigateToHome }]}
    />
  );
}
