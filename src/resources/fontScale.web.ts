import { useSyncExternalStore } from 'react';

// Safari and Firefox can enlarge the text alone, and tell nobody. So a letter of a known size is measured.
const SIZE = 100;
const letter = document.createElement('div');
letter.textContent = 'M';
letter.ariaHidden = 'true';
letter.style.cssText = `position:absolute;top:0;visibility:hidden;font-size:${SIZE}px;line-height:1`;
document.body.append(letter);

let fontScale = 1;
const listeners = new Set<() => void>();
new ResizeObserver(() => {
  fontScale = letter.offsetHeight / SIZE || 1;
  for (const listener of listeners) listener();
}).observe(letter);

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** How much larger than usual the member wants the type. */
export const useFontScale = (): number => useSyncExternalStore(subscribe, () => fontScale);
