import * as StoreReview from 'expo-store-review';

/** Asks for a store rating if the system supports it. */
export async function askForReview(): Promise<void> {
  if (await StoreReview.isAvailableAsync()) await StoreReview.requestReview();
}
