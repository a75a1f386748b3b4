import { observable } from '@/platform/observable';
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

/** For the host that draws it. */
export const openSheet = observable<OpenSheet | null>(null);

/** The menu that comes up from the bottom edge, one at a time. */
export const bottomSheet = {
  /** The callback gets the position of the chosen entry, and nothing when the sheet was left without an entry for that. */
  showBottomSheetWithOptions(sheet: Sheet, callback: (index: number) => void): void {
    if (openSheet.get()) return;
    openSheet.set({
      ...sheet,
      onChosen(index) {
        openSheet.set(null);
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
