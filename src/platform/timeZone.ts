import { AppState } from 'react-native';

/** Enough to replace all 32 periods that the engine remembers. Takes 0.1 ms. */
const DATE_COUNT = 300;
const LATEST_DATE = Date.UTC(2100, 0);

/**
 * Keeps times correct after a flight. The phones' JavaScript engine remembers the time zone's offset for each period of which it has
 * converted a date, and doesn't notice another time zone. Converting random dates replaces these periods when the app returns to the
 * foreground. Returns a cleanup function.
 */
export function watchTimeZone(): () => void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    for (let count = 0; count < DATE_COUNT; count += 1)
      new Date(Math.random() * LATEST_DATE).getHours();
  });
  return () => subscription.remove();
}
