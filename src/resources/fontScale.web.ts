import { useSyncExternalStore } from 'react';

// Safari and Firefox can enlarge text only, but have no API or event for it. So this measures a letter of a known size.
const FONT_SIZE_PX = 100;
const letter = document.createElement('div');
letter.textContent = 'M';
letter.ariaHidden = 'true';
letter.style.cssText = `position:absolute;top:0;visibility:hidden;font-size:${FONT_SIZE_PX}px;line-height:1`;
document.body.append(letter);

let fontScale = 1;
const listeners = new Set<() => void>();
new ResizeObserver(() => {
  fontScale = letter.offsetHeight / FONT_SIZE_PX || 1;
  for (const listener of listeners) listener();
}).observe(letter);

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Returns how much the browser enlarges text. */
export const useFontScale = (): number => useSyncExternalStore(subscribe, () => fontScale);
