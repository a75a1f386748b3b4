/** Stays true until after `keyup`, because the space bar only clicks a button then. Enter clicks it on `keydown`. */
let isKeyDown = false;

const options = { capture: true };
document.addEventListener('keydown', () => (isKeyDown = true), options);
document.addEventListener('keyup', () => setTimeout(() => (isKeyDown = false)), options);
document.addEventListener('pointerdown', () => (isKeyDown = false), options);

/** `event.detail` is 0 for a screen reader's click as well, and that may come from a phone without a physical keyboard. */
export const isKeyPress = (): boolean => isKeyDown;
