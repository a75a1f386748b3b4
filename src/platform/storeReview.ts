import * as StoreReview from 'expo-store-review';

/** Asks for a rating in the store, where the system offers that. */
export async function askForReview(): Promise<void> {
  if (await StoreReview.isAvailableAsync()) await StoreReview.requestReview();
}
