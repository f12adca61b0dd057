import { type NavigationState, StackActions, type StackActionType } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import type { ParamsOf, RouteName } from './routes';

interface GoingAway {
  data: { action: { type: string } };
  preventDefault: () => void;
}

/** What these functions need of a page's own `navigation`. */
interface PageNavigation {
  addListener: (type: 'beforeRemove', listener: (event: GoingAway) => void) => () => void;
  dispatch: (action: StackActionType) => void;
  getState: () => Pick<NavigationState, 'key'>;
}

/** Closes the page and those below it, `count` in all, but never the first one. What lies above it stays. */
export function closePages(navigation: PageNavigation, count = 1): void {
  navigation.dispatch({ ...StackActions.pop(count), target: navigation.getState().key });
}

/** Puts another page in this one's place, wherever in the stack that is. Does nothing once this one has closed. */
export function replaceOwnPage<Name extends RouteName>(navigation: PageNavigation, name: Name, params: ParamsOf<Name>) {
  navigation.dispatch({ ...StackActions.replace(name, params), target: navigation.getState().key });
}

/**
 * For a page with steps: asked when the shopper goes back, by the bar's button or the phone's. True when the page dealt
 * with it and stays. Other ways of closing the page are never asked about.
 */
export function useGoBack(navigation: PageNavigation, goBack: () => boolean): void {
  const ask = useEffectEvent(goBack);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (event.data.action.type === 'GO_BACK' && ask()) event.preventDefault();
      }),
    [navigation],
  );
}
