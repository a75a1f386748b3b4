import { strings } from '@/resources/strings';
import type { KebabMenuItem } from '@/services/members/postMenu';

interface Sheet {
  /** The texts of the entries, in their order. */
  options: readonly string[];
  title?: string;
  /** The entry that does nothing. Leaving the sheet in another way counts as it. */
  cancelButtonIndex?: number;
}

export type OpenSheet = Sheet & { onChosen: (index: number) => void };

let open: OpenSheet | null = null;
const listeners = new Set<() => void>();

function set(next: OpenSheet | null) {
  open = next;
  for (const listener of listeners) listener();
}

/** For the host that draws it. */
export const openSheet = {
  get: (): OpenSheet | null => open,
  subscribe: (listener: () => void): (() => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** The menu that comes up from the bottom edge, one at a time. */
export const bottomSheet = {
  /** The callback gets the position of the chosen entry, and nothing when the sheet was left without an entry for that. */
  showBottomSheetWithOptions(sheet: Sheet, callback: (index: number) => void): void {
    if (open) return;
    set({
      ...sheet,
      onChosen(index) {
        set(null);
        if (index >= 0) callback(index);
      },
    });
  },
};

/** A sheet with these entries and "Cancel". */
export function showActionSheet(items: readonly KebabMenuItem[], title?: string): void {
  const options = [...items.map(({ label }) => label), strings.labels.cancel];
  bottomSheet.showBottomSheetWithOptions(
    { options, title, cancelButtonIndex: items.length },
    (index) => items[index]?.action(),
  );
}
