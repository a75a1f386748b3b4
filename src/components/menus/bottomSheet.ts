import { observable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import type { KebabMenuItem } from '@/services/members/postMenu';

interface Sheet {
  /** Labels of the menu items. */
  options: readonly string[];
  title?: string;
  /** Index of the item that does nothing. Closing the menu in another way has the same effect as this item. */
  cancelButtonIndex?: number;
}

export type OpenSheet = Sheet & { onChosen: (index: number) => void };

/** The open menu, which `BottomSheetHost` renders. */
export const openSheet = observable<OpenSheet | null>(null);

/** Opens menus at the bottom edge of the screen, one at a time. */
export const bottomSheet = {
  /** Calls back with the index of the chosen item. Closing the menu in another way counts as choosing `cancelButtonIndex`. */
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

/** Opens a menu with these items and "Cancel". */
export function showActionSheet(items: readonly KebabMenuItem[], title?: string): void {
  const options = [...items.map(({ label }) => label), strings.labels.cancel];
  bottomSheet.showBottomSheetWithOptions(
    { options, title, cancelButtonIndex: items.length },
    (index) => items[index]?.action(),
  );
}
