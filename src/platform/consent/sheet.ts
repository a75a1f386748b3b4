import { observable } from '@/platform/observable';

/** The banner asks somebody who hasn't answered; the preferences show the answer and let it be changed. */
type Sheet = { kind: 'banner' } | { kind: 'preferences'; isGiven: boolean };

export const openSheet = observable<Sheet | null>(null);

/** Null closes it. */
export function showSheet(next: Sheet | null): void {
  if (next?.kind !== openSheet.get()?.kind) openSheet.set(next);
}
