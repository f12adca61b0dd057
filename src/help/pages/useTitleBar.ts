import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';
import { BarContainerContext } from '@/navigation/BarContainerContext';

/** What fits into one line of the bar on a small phone. */
const SHORT_TITLE = 22;

/** Heads the page with all of its title, also when it is shown again after another page. */
export function useTitleBar(title: string): void {
  const { setAppBar } = useContext(BarContainerContext);
  useFocusEffect(
    useCallback(() => {
      const textStyle = title.length > SHORT_TITLE && ({ fontSize: 16, textAlign: 'center' } as const);
      setAppBar({ variant: 'text', mode: 'light', title, titleLines: 3, textStyle });
    }, [setAppBar, title]),
  );
}
