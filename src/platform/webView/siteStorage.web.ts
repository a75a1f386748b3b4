type Entries = { origin: string; names: readonly string[] };

/** Takes entries out of the storage of a web site's pages. Of other sites than its own the app has given them none. */
export function removeFromSite({ origin, names }: Entries): void {
  if (origin !== location.origin) return;
  for (const name of names) localStorage.removeItem(name);
}

export const SiteStorageCleaner = (): null => null;
