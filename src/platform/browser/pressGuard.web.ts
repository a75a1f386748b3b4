import type { ViewProps } from 'react-native';
import { isForFormerPage } from './secondPress';

let isLate = false;
let isMouse = false;

function onPointerDown({ clientX, clientY, pointerType }: PointerEvent): void {
  isMouse = pointerType === 'mouse';
  isLate = isForFormerPage(clientX, clientY);
}

function keepBack(event: MouseEvent): void {
  // The browser itself counts the quick presses of a mouse; keys press without a pointer, and count as none.
  const isSecond = isMouse ? event.detail > 1 : event.detail > 0;
  if (!isLate || !isSecond) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

document.addEventListener('pointerdown', onPointerDown, { capture: true });
// Controls act on the click; fields take the focus before it.
for (const type of ['mousedown', 'click'] as const)
  document.addEventListener(type, keepBack, { capture: true });

/** The whole window is guarded here. */
export const pressGuard: ViewProps = {};
