import { observable } from '@/platform/observable';

/** The banner asks for consent. The preferences also show the current choice. */
type Sheet = { kind: 'banner' } | { kind: 'preferences'; isGiven: boolean };

let lastId = 0;

/** The open sheet. Its ID changes each time, so that the modal is mounted again. */
export const currentSheet = observable<(Sheet & { id: number }) | null>(null);

/**
 * Opens a sheet, or closes it with null. A second banner is ignored. Preferences always open again: if the member requests them,
 * they can't be visible, even if the app still considers them open.
 */
export function showSheet(next: Sheet | null): void {
  if (next?.kind === 'banner' && currentSheet.get()?.kind === 'banner') return;
  currentSheet.set(next && { ...next, id: (lastId += 1) });
}
