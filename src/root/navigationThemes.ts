/*
 * Gives React Navigation the app's colors for the light and the dark theme.
 */
import { DarkTheme, DefaultTheme, type Theme as NavigationTheme } from '@react-navigation/native';
import { styleSheet, styleSheetDark } from '@/resources/appStyleSheet';
import type { Theme } from '@/resources/createStyles';

/**
 * Colors that aren't listed, such as borders, keep the library's defaults. The header and tab bar
 * color, `card`, is replaced only in the dark theme.
 */
export const navigationThemes: Record<Theme, NavigationTheme> = {
  light: {
    ...DefaultTheme,
    colors: {
      ...DefaultTheme.colors,
      background: '#ffffff',
      primary: styleSheet.$primary,
      text: styleSheet.$defaultText,
    },
  },
  dark: {
    ...DarkTheme,
    colors: {
      ...DarkTheme.colors,
      background: '#000000',
      card: styleSheetDark.$navHeaderBackgroundColor,
      primary: styleSheetDark.$primary,
      text: styleSheetDark.$defaultText,
    },
  },
};
