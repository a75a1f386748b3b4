import { observable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import type { KebabMenuItem } from '@/services/members/postMenu';

interface Sheet {
  /** Labels of the menu items. */
  options: readonly string[];
  title?: string;
  /** Index of the "Cancel" item. Closing the menu without choosing an item counts as choosing "Cancel". */
  cancelButtonIndex?: number;
}

export type OpenSheet = Sheet & { onChosen: (index: number) => void };

/** The open menu, which `BottomSheetHost` renders. */
export const currentMenu = observable<OpenSheet | null>(null);

/** Opens menus at the bottom edge of the screen, one at a time. */
export const bottomSheet = {
  /** Calls back with the index of the chosen item. Does nothing while another menu is open. */
  showBottomSheetWithOptions(sheet: Sheet, callback: (index: number) => void): void {
    if (currentMenu.get()) return;
    currentMenu.set({
      ...sheet,
      onChosen(index) {
        currentMenu.set(null);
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
