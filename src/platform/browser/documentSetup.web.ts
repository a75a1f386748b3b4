import { styleSheet, styleSheetDark } from '@/resources/appStyleSheet';
import type { Theme } from '@/resources/createStyles';
import './visiblePart'; // keeps the page visible above Safari's keyboard

/** Colours the background beside the app in a wide window, and what the browser renders: scroll bars, date fields. */
export function applyTheme(theme: Theme, _chosen: Theme | null): void {
  const { $welcomeCardColor1 } = theme === 'dark' ? styleSheetDark : styleSheet;
  const { style } = document.documentElement;
  style.backgroundColor = $welcomeCardColor1;
  style.colorScheme = theme;
}

/** Keys that activate a control, by role, where React Native for the web doesn't handle them. */
const activationKeys: Record<string, string | undefined> = {
  link: 'Enter',
  checkbox: ' ',
  menuitem: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
};

function pressByKey(event: KeyboardEvent): void {
  const { target, key } = event;
  if (!(target instanceof HTMLElement) || key !== activationKeys[target.getAttribute('role') ?? ''])
    return;
  // Native controls already handle their keys.
  if (target.matches('button, input') || (key === 'Enter' && target.matches('[href]'))) return;
  event.preventDefault(); // otherwise the space bar scrolls
  event.stopPropagation();
  if (!event.repeat) target.click();
}

document.addEventListener('keydown', pressByKey, { capture: true });

/** A held Enter key must only open a menu or dialog, and not also activate the control that gets the focus there. */
function ignoreHeldEnter(event: KeyboardEvent): void {
  const { target, key, repeat } = event;
  if (key !== 'Enter' || !repeat) return;
  if (target instanceof HTMLElement && target.matches('input, textarea')) return;
  event.preventDefault();
  event.stopPropagation();
}

document.addEventListener('keydown', ignoreHeldEnter, { capture: true });

/** Index of the menu item that each key moves to, given the current index. Wraps around at both ends. */
const menuKeys: Record<string, ((index: number) => number) | undefined> = {
  ArrowDown: (index) => index + 1,
  ArrowUp: (index) => index - 1,
  Home: () => 0,
  End: () => -1,
};

function moveMenuFocus(event: KeyboardEvent): void {
  const item = (event.target as Element).closest('[role=menuitem]');
  const items = [...(item?.closest('[role=menu]')?.querySelectorAll('[role=menuitem]') ?? [])];
  const getNextIndex = menuKeys[event.key];
  if (!item || !getNextIndex) return;
  event.preventDefault(); // otherwise the page scrolls
  const nextItem = items.at(getNextIndex(items.indexOf(item)) % items.length);
  (nextItem as HTMLElement | undefined)?.focus();
}

document.addEventListener('keydown', moveMenuFocus);

/**
 * Reloads images that failed while offline, as soon as the connection is back. Hides the error from the components, which would
 * otherwise give up on their images.
 */
function retryWhenOnline(event: ErrorEvent): void {
  const { target } = event;
  if (navigator.onLine || !(target instanceof HTMLImageElement)) return;
  event.stopPropagation();
  target.alt ||= ''; // no broken image icon in the meantime
  window.addEventListener('online', () => target.setAttribute('src', target.src), { once: true });
}

document.addEventListener('error', retryWhenOnline, { capture: true });
