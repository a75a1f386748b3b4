import { styleSheet, styleSheetDark } from '@/resources/appStyleSheet';
import type { Theme } from '@/resources/createStyles';
import './visiblePart';

/** The ground beside the app in a wide window, and what the browser draws itself: scroll bars, date fields. */
export function applyTheme(theme: Theme, _chosen: Theme | null): void {
  const { $welcomeCardColor1 } = theme === 'dark' ? styleSheetDark : styleSheet;
  const { style } = document.documentElement;
  style.backgroundColor = $welcomeCardColor1;
  style.colorScheme = theme;
}

/** The keys that press each kind of control, as far as React Native leaves them out. */
const pressingKeys: Record<string, string | undefined> = {
  link: 'Enter',
  checkbox: ' ',
  menuitem: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
};

function pressByKey(event: KeyboardEvent): void {
  const { target, key } = event;
  if (!(target instanceof HTMLElement) || key !== pressingKeys[target.getAttribute('role') ?? ''])
    return;
  // These know their keys, and other keys that go with them.
  if (target.matches('button, input') || (key === 'Enter' && target.matches('[href]'))) return;
  event.preventDefault(); // the space bar would scroll
  event.stopPropagation();
  if (!event.repeat) target.click();
}

document.addEventListener('keydown', pressByKey, { capture: true });

/** Where each key leads from an entry of a menu. Past the last one comes the first. */
const menuSteps: Record<string, ((place: number) => number) | undefined> = {
  ArrowDown: (place) => place + 1,
  ArrowUp: (place) => place - 1,
  Home: () => 0,
  End: () => -1,
};

function moveInMenu(event: KeyboardEvent): void {
  const entry = (event.target as Element).closest('[role=menuitem]');
  const entries = [...(entry?.closest('[role=menu]')?.querySelectorAll('[role=menuitem]') ?? [])];
  const step = menuSteps[event.key];
  if (!entry || !step) return;
  event.preventDefault(); // the page would scroll
  const next = entries.at(step(entries.indexOf(entry)) % entries.length);
  (next as HTMLElement | undefined)?.focus();
}

document.addEventListener('keydown', moveInMenu);

/** Without a connection a picture would be given up for good. So nobody hears of it, and it comes later. */
function keepPicture(event: ErrorEvent): void {
  const { target } = event;
  if (navigator.onLine || !(target instanceof HTMLImageElement)) return;
  event.stopPropagation();
  target.alt ||= ''; // draws nothing meanwhile
  window.addEventListener('online', () => target.setAttribute('src', target.src), { once: true });
}

document.addEventListener('error', keepPicture, { capture: true });
