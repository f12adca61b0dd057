import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { showTitle } from '@/platform/device/windowTitle';

/** Names a browser's tab while the page is on top. A page with a title in the app bar has that one already. */
export function usePageTitle(title: string | undefined): void {
  useFocusEffect(useCallback(() => showTitle(title), [title]));
}
