let isKeyDown = false;
/** Stays true until after `keyup`, because the space bar only clicks a button then. Enter clicks it on `keydown`. */
let isKeyEvent = false;

const options = { capture: true };
document.addEventListener('keydown', () => (isKeyDown = isKeyEvent = true), options);
document.addEventListener(
  'keyup',
  () => {
    isKeyDown = false;
    setTimeout(() => (isKeyEvent = false));
  },
  options,
);
document.addEventListener('pointerdown', () => (isKeyDown = isKeyEvent = false), options);

/**
 * Whether the press that is being handled came from a physical keyboard. `event.detail` can't tell: it's also 0 for a click by a
 * screen reader, which may run on a phone.
 */
export const isKeyPress = (): boolean => isKeyEvent;

/** Calls back once no key is held down. A field that got the focus earlier would receive the repeats of that key. */
export function afterKeyRelease(callback: () => void): void {
  if (isKeyDown) document.addEventListener('keyup', callback, { once: true });
  else callback();
}
