/** The banner asks somebody who hasn't answered; the preferences show the answer and let it be changed. */
export type Sheet = { kind: 'banner' } | { kind: 'preferences'; isGiven: boolean };

let open: Sheet | null = null;
const listeners = new Set<() => void>();

export const openSheet = (): Sheet | null => open;

export function subscribeToSheet(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Null closes it. */
export function showSheet(next: Sheet | null): void {
  if (next?.kind === open?.kind) return;
  open = next;
  for (const listener of listeners) listener();
}
