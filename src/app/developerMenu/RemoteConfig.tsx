/*
 * Lists the current remote config entries by key, with source and value, as useRemoteConfig
 * supplies them. Values pass through textOf, which masks them before it turns them into text.
 */
import { ScrollView, View } from 'react-native';
import { firebaseRemoteConfig } from '@/platform/firebase';
import { masked } from '@/platform/log/logMasking';
import { useRemoteConfig } from '@/platform/remoteConfig';
import type { RemoteValue } from '@/platform/remoteValues';
import { Text } from '@/ui/Text';
import { DebugAccordion, Line } from './parts';

function textOf(value: unknown): string {
  const shown = masked(value);
  // The type of null is object, so it goes on to JSON.stringify and comes out as the text null.
  if (typeof shown !== 'object') return String(shown);
  try {
    return JSON.stringify(shown);
  } catch {
    // JSON.stringify throws on a circular object or on a BigInt inside one; the plain String form,
    // such as [object Object], is shown then.
    return String(shown);
  }
}

/** Every value in force with its source; secrets in them are masked. */
export function RemoteConfig() {
  // The fetching field is taken out because the rest is treated as pairs of key and entry. Entries
  // with an undefined value are skipped below, while false and 0 are shown.
  const { fetching, ...values } = useRemoteConfig().config;
  const entries = Object.entries(values as Record<string, RemoteValue | undefined>);
  return (
    <DebugAccordion headerText="Remote Config">
      {firebaseRemoteConfig && <Line>Firebase Remote Config enabled</Line>}
      <ScrollView horizontal>
        <View>
          {entries.map(
            ([key, entry]) =>
              entry?.value !== undefined && (
                <Text key={key}>
                  - <Text weight="700">{key}</Text>
                  {'\n\t\tfrom '}
                  <Text weight="700">{entry.source}</Text>
                  {'\n\t\tas '}
                  <Text weight="700">{textOf(entry.value)}</Text>
                </Text>
              ),
          )}
        </View>
      </ScrollView>
    </DebugAccordion>
  );
}
