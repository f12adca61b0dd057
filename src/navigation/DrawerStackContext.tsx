import { createContext, useEffect, useState, type ReactNode } from 'react';
import { BACKGROUND_COLOR } from '@/platform/colours';
import { isFalsey } from '@/platform/emptiness';
import { drawerStackService, type DrawerData, type DrawerKey } from './drawerStack';

export interface DrawerStackView {
  key: DrawerKey | null;
  title?: string | null;
  /** A new record with every change, so that the same index twice is seen as two changes. */
  indexObj: { idx: 0 | -1 };
  /** How often the sheet has been opened; another drawer in the open sheet doesn't count. */
  openings: number;
  background: string;
  snapPoints: (string | number)[];
  componentProps: object | null;
}

const START: DrawerStackView = {
  key: null,
  title: null,
  indexObj: { idx: -1 },
  openings: 0,
  background: BACKGROUND_COLOR,
  snapPoints: ['90%'],
  componentProps: null,
};

export const DrawerStackContext = createContext(START);

/** After a close the sheet keeps its look and its page's properties while it slides away. */
function follow(shown: DrawerStackView, data: DrawerData): DrawerStackView {
  return {
    key: data.key,
    title: data.title,
    indexObj: { idx: data.index },
    openings: shown.openings + (data.index === 0 && shown.indexObj.idx === -1 ? 1 : 0),
    background: isFalsey(data.background) ? shown.background : data.background,
    snapPoints: data.snapPoints ?? shown.snapPoints,
    componentProps: data.componentProps ?? shown.componentProps,
  };
}

export function DrawerStackContextProvider({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState(START);
  useEffect(() => {
    const subscription = drawerStackService.dataObj$.subscribe((data) => {
      if (data) setShown((before) => follow(before, data));
    });
    return () => subscription.unsubscribe();
  }, []);
  return <DrawerStackContext value={shown}>{children}</DrawerStackContext>;
}
