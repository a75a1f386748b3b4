/** The key that was pressed last, while it is held down. Releasing another key, such as Tab, doesn't count. */
let heldKey: string | undefined;
/** Stays true until after `keyup`, because the space bar only clicks a button then. Enter clicks it on `keydown`. */
let isKeyEvent = false;

const options = { capture: true };
document.addEventListener(
  'keydown',
  ({ code }) => {
    heldKey = code;
    isKeyEvent = true;
  },
  options,
);
document.addEventListener(
  'keyup',
  ({ code }) => {
    if (code !== heldKey) return;
    heldKey = undefined;
    setTimeout(() => (isKeyEvent = false));
  },
  options,
);
document.addEventListener(
  'pointerdown',
  () => {
    heldKey = undefined;
    isKeyEvent = false;
  },
  options,
);

/**
 * Whether the press that is being handled came from a physical keyboard. `event.detail` can't tell: it's also 0 for a click by a
 * screen reader, which may run on a phone.
 */
export const isKeyPress = (): boolean => isKeyEvent;

/** Calls back once the pressed key is released. A field that got the focus earlier would receive the repeats of that key. */
export function afterKeyRelease(callback: () => void): void {
  function onKeyUp(): void {
    if (heldKey !== undefined) return;
    document.removeEventListener('keyup', onKeyUp);
    callback();
  }
  if (heldKey === undefined) callback();
  else document.addEventListener('keyup', onKeyUp);
}
