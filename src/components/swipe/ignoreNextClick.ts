import { Platform } from 'react-native';

/** Ignores the click event that browsers fire at the end of a swipe with the mouse. */
export function ignoreNextClick(): void {
  if (Platform.OS !== 'web') return;
  const stopClick = (click: Event) => click.stopPropagation();
  window.addEventListener('click', stopClick, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', stopClick, { capture: true }));
}
