import { addEventListener, configure } from '@react-native-community/netinfo';

// What the device knows is enough. Otherwise the package calls a server of its own choice every minute.
configure({ reachabilityShouldRun: () => false });

/**
 * Calls `listener` with what is known now and on every change; null while the device can't tell.
 * Returns what ends it.
 */
export function watchConnection(listener: (isConnected: boolean | null) => void): () => void {
  let last: boolean | null | undefined;
  return addEventListener(({ isConnected }) => {
    if (isConnected !== last) listener(isConnected);
    last = isConnected;
  });
}
