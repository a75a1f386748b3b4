import { observable } from '@/platform/observable';

/** The banner asks somebody who hasn't answered; the preferences show the answer and let it be changed. */
type Sheet = { kind: 'banner' } | { kind: 'preferences'; isGiven: boolean };

let count = 0;

/** Each has a number of its own, so that it's drawn anew. */
export const openSheet = observable<(Sheet & { number: number }) | null>(null);

/** Null closes it. Who asks for the preferences can't see them, whatever became of those asked for before. */
export function showSheet(next: Sheet | null): void {
  if (next?.kind === 'banner' && openSheet.get()?.kind === 'banner') return;
  openSheet.set(next && { ...next, number: (count += 1) });
}
