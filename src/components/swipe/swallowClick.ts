import { Platform } from 'react-native';

/** A browser counts a slide with the mouse as a click on whatever lies under it. */
export function swallowClick(): void {
  if (Platform.OS !== 'web') return;
  const swallow = (click: Event) => click.stopPropagation();
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
}
