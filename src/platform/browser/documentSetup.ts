import { Appearance } from 'react-native';
import type { Theme } from '@/resources/createStyles';

/** Applies the chosen theme to alerts, date pickers and the keyboard. Without one, they follow the system settings. */
export const applyTheme = (_theme: Theme, chosenTheme: Theme | null): void =>
  Appearance.setColorScheme(chosenTheme ?? 'unspecified');
