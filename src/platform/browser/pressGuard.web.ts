import type { ViewProps } from 'react-native';
import { isForPreviousPage } from './doublePress';

let isStalePress = false;
let isMouse = false;

function onPointerDown({ clientX, clientY, pointerType }: PointerEvent): void {
  isMouse = pointerType === 'mouse';
  isStalePress = isForPreviousPage(clientX, clientY);
}

function blockPress(event: MouseEvent): void {
  // `detail` is 0 for clicks triggered by a key. Only for a mouse, it reliably counts quick successive clicks.
  const isSecond = isMouse ? event.detail > 1 : event.detail > 0;
  if (!isStalePress || !isSecond) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

document.addEventListener('pointerdown', onPointerDown, { capture: true });
// Buttons react to the click, but text fields take the focus on mousedown already.
for (const type of ['mousedown', 'click'] as const)
  document.addEventListener(type, blockPress, { capture: true });

/** No props needed: the listeners above guard the whole window. */
export const pressGuard: ViewProps = {};
