import { type ComponentType, createElement, lazy } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { colours } from '@/ui/theme';

type Load<Props extends object> = () => Promise<{ default: ComponentType<Props> }>;

const mainRoad: (() => Promise<unknown>)[] = [];

/** A page that few shoppers open: its code is loaded when it is first shown, and after a failure once more. */
export function whenOpened<Props extends object>(load: Load<Props>): ComponentType<Props> {
  const attempt = () =>
    lazy(() =>
      load().catch((error: unknown) => {
        Page = attempt();
        throw error;
      }),
    );
  let Page = attempt();
  return function LazyPage(props: Props) {
    return createElement(Page as ComponentType<Props>, props);
  };
}

/** A page of the main road: its code comes as soon as the first screen stands, so that nobody waits for it later. */
export function afterStart<Props extends object>(load: Load<Props>): ComponentType<Props> {
  mainRoad.push(load);
  return whenOpened(load);
}

/** Never fails: a page whose code did not come is asked for again when it is opened. */
export async function loadMainRoad(): Promise<void> {
  for (const load of mainRoad.splice(0)) await load().catch(() => undefined);
}

export function PageLoading() {
  return (
    <View style={styles.page}>
      <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
});
