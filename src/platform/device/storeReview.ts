import { isAvailableAsync, requestReview } from 'expo-store-review';

/**
 * Asks the platform to show its review prompt, which it does as often as it sees fit. False where there is none, as in
 * a browser. Rejects when the request failed.
 */
export async function requestStoreReview(): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await requestReview();
  return true;
}
