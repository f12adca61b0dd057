import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { CANNOT_OPEN, type LateComponent, type Load, loadedLate } from '@/ui/loadedLate';
import { FailedPage } from '@/ui/shell/FailedPage';
import { colours } from '@/ui/theme';

const mainRoad: (() => Promise<unknown>)[] = [];

/** A page that few shoppers open: its code is loaded when it is first shown. */
export function whenOpened<Props extends object>(load: Load<Props>): LateComponent<Props> {
  return loadedLate(load, { Waiting: PageLoading, Missing: PageMissing });
}

/** A page of the main road. */
export function afterStart<Props extends object>(load: Load<Props>): LateComponent<Props> {
  return onMainRoad(whenOpened(load));
}

/** Its code comes as soon as the first screen stands, so that nobody waits for it later. */
export function onMainRoad<Props>(component: LateComponent<Props>): LateComponent<Props> {
  mainRoad.push(component.preload);
  return component;
}

export async function loadMainRoad(): Promise<void> {
  for (const preload of mainRoad.splice(0)) await preload();
}

function PageMissing({ onRetry }: { onRetry: () => void }) {
  // A drawer is closed as ever; "Back" would leave the page below it.
  return <FailedPage message={CANNOT_OPEN} onRetry={onRetry} hasBack={drawerStackService.getIndex() === -1} />;
}

function PageLoading() {
  return (
    <View style={styles.page}>
      <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
});
