import type { ParamListBase, StackNavigationState } from '@react-navigation/native';
import { useContext, useLayoutEffect, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, SafeAreaProvider } from 'react-native-safe-area-context';
import { loadedLate } from '@/ui/loadedLate';
import { ErrorBoundary, type ErrorBoundaryInfo } from './ErrorBoundary';
import type { StackDescriptor, StackScreenOptions } from './stackOptions';

const ScreenHeader = loadedLate(() => import('./ScreenHeader'));

type StackState = StackNavigationState<ParamListBase>;

export interface ScreenError {
  error: Pick<ErrorBoundaryInfo, 'error' | 'stack'>;
  route: StackState['routes'][number];
  tag: string;
}

interface ErrorNativeStackViewProps {
  state: StackState;
  descriptors: Record<string, StackDescriptor>;
  onError: (error: ScreenError) => void;
}

/** Every open screen in its own error boundary; only the top one, and what shines through it, is on show. */
export function ErrorNativeStackView({ state, descriptors, onError }: ErrorNativeStackViewProps) {
  // A covered page would keep its field's focus. A clean-up runs before any field of the next page can take it.
  const topPage = state.routes[state.index]?.key;
  useLayoutEffect(() => () => Keyboard.dismiss(), [topPage]);

  return (
    <SafeArea>
      {state.routes.map((route, index) => {
        const descriptor = descriptors[route.key]!;
        const above = state.routes[index + 1];
        const { options } = descriptor;
        const focused = index === state.index;
        const shown = focused || (above !== undefined && isTransparent(descriptors[above.key]!.options));
        return (
          <View
            key={route.key}
            aria-hidden={!focused}
            // What only shines through is out of the keyboard's reach.
            {...(shown && !focused && { inert: true })}
            style={[
              StyleSheet.absoluteFill,
              !shown && [styles.hidden, unseen],
              isTransparent(options) && styles.transparent,
              options.contentStyle,
            ]}
          >
            {options.headerShown !== false && (
              <View style={options.headerTransparent ? styles.floatingHeader : styles.header}>
                <ScreenHeader descriptor={descriptor} below={descriptors[state.routes[index - 1]?.key ?? '']} />
              </View>
            )}
            <ErrorBoundary
              tag={`screen_${route.name.toLowerCase()}`}
              errorDisplay={options.errorScreen}
              style={[styles.fill, options.contentStyle]}
              onError={({ error, stack, tag }) => onError({ error: { error, stack }, route, tag })}
            >
              {descriptor.render()}
            </ErrorBoundary>
          </View>
        );
      })}
    </SafeArea>
  );
}

function SafeArea({ children }: { children: ReactNode }) {
  const measured = useContext(SafeAreaInsetsContext) !== null;
  return measured ? (
    <View style={styles.fill}>{children}</View>
  ) : (
    <SafeAreaProvider style={styles.fill}>{children}</SafeAreaProvider>
  );
}

function isTransparent({ presentation }: StackScreenOptions) {
  return presentation === 'transparentModal' || presentation === 'containedTransparentModal';
}

/** A browser keeps its keyboard out of the pages below, and does no work for what moves there; phones know neither. */
const unseen: object = { visibility: 'hidden', contentVisibility: 'hidden' };

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Not "display", which takes all size away: a list would forget how far it was scrolled.
  hidden: { opacity: 0, pointerEvents: 'none' },
  transparent: { backgroundColor: 'transparent' },
  header: { zIndex: 1 },
  floatingHeader: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
});
