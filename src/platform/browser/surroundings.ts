import { Appearance } from 'react-native';
import type { Theme } from '@/resources/createStyles';

/**
 * What the phone draws itself is to look like the app: alerts, date pickers, the keyboard. Null leaves the look to the
 * system.
 */
export const applyTheme = (_theme: Theme, chosen: Theme | null): void =>
  Appearance.setColorScheme(chosen ?? 'unspecified');
