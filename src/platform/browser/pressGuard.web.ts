import type { ViewProps } from 'react-native';
import { isForPreviousPage } from './doublePress';

let isStalePress = false;
let isMouse = false;

function onPointerDown({ clientX, clientY, pointerType }: PointerEvent): void {
  isMouse = pointerType === 'mouse';
  isStalePress = isForPreviousPage(clientX, clientY);
}

function blockPress(event: MouseEvent): void {
  // For a mouse, `detail` counts quick successive clicks. For clicks triggered by a key, it is 0.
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
