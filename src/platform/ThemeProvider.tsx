/*
 * Decides between the light and dark theme and hands the result to the components below. A theme
 * saved in secureStore wins; without one, the system's colour scheme decides. Changes go through
 * one function that updates the state and the store together, so the next start finds the same
 * choice. Two contexts carry the result: one with the setters, the other with the bare theme.
 */
import {
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
  type PropsWithChildren,
} from 'react';
import { useColorScheme } from 'react-native';
import { ThemeContext, type Theme } from '@/resources/createStyles';
import { secureStore } from './stores/secureStore';
import { applyTheme } from './browser/documentSetup';

type Appearance = {
  theme: Theme;
  /** Whether the app follows the system's appearance. */
  isSystemTheme: boolean;
  setTheme: (theme: Theme) => void;
  toggleSystemTheme: (on: boolean) => void;
};

const storeKey = 'theme'; // "light" or "dark"; missing while the app follows the system
const AppearanceContext = createContext<Appearance>({
  theme: 'light',
  isSystemTheme: true,
  setTheme: () => {},
  toggleSystemTheme: () => {},
});

/** The current theme, and functions that change it. */
export const useAppearance = (): Appearance => useContext(AppearanceContext);

/**
 * Any other stored value counts as no choice, so the app then follows the system.
 */
function getSavedTheme(): Theme | null {
  const savedTheme = secureStore.getItem(storeKey);
  return savedTheme === 'light' || savedTheme === 'dark' ? savedTheme : null;
}

export function ThemeProvider({ children }: PropsWithChildren) {
  const systemTheme: Theme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const [chosenTheme, setChosenTheme] = useState(getSavedTheme);
  const theme = chosenTheme ?? systemTheme;
  useLayoutEffect(() => applyTheme(theme, chosenTheme), [theme, chosenTheme]);

  const appearance = useMemo(() => {
    const changeTheme = (next: Theme | null) => {
      setChosenTheme(next);
      if (next) secureStore.setItem(storeKey, next);
      else secureStore.removeItem(storeKey);
    };
    return {
      theme,
      isSystemTheme: chosenTheme === null,
      setTheme: changeTheme,
      // Switching this off pins the theme on screen: if the system is dark, "dark" is saved, and
      // later system changes have no effect.
      toggleSystemTheme: (on: boolean) => changeTheme(on ? null : theme),
    };
  }, [theme, chosenTheme]);

  return (
    <AppearanceContext value={appearance}>
      <ThemeContext value={theme}>{children}</ThemeContext>
    </AppearanceContext>
  );
}
