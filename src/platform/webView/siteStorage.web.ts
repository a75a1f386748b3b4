type Entries = { origin: string; names: readonly string[] };

/** Removes entries from a web site's `localStorage`. The app only ever stores entries for its own origin. */
export function removeFromSite({ origin, names }: Entries): void {
  if (origin !== location.origin) return;
  for (const name of names) localStorage.removeItem(name);
}

export const SiteStorageCleaner = (): null => null;
