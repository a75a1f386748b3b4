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
import { applyTheme } from './browser/surroundings';

type Appearance = {
  theme: Theme;
  /** The app follows the system's appearance. */
  isSystemTheme: boolean;
  setTheme: (theme: Theme) => void;
  toggleSystemTheme: (on: boolean) => void;
};

const storeKey = 'theme'; // "light" or "dark"; nothing while the app follows the system
const AppearanceContext = createContext<Appearance>({
  theme: 'light',
  isSystemTheme: true,
  setTheme: () => {},
  toggleSystemTheme: () => {},
});

/** The theme in force, and what the settings need to change it. */
export const useAppearance = (): Appearance => useContext(AppearanceContext);

function readChoice(): Theme | null {
  const kept = secureStore.getItem(storeKey);
  return kept === 'light' || kept === 'dark' ? kept : null;
}

export function ThemeProvider({ children }: PropsWithChildren) {
  const system: Theme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const [chosen, setChosen] = useState(readChoice);
  const theme = chosen ?? system;
  useLayoutEffect(() => applyTheme(theme, chosen), [theme, chosen]);

  const appearance = useMemo(() => {
    const choose = (next: Theme | null) => {
      setChosen(next);
      if (next) secureStore.setItem(storeKey, next);
      else secureStore.removeItem(storeKey);
    };
    return {
      theme,
      isSystemTheme: chosen === null,
      setTheme: choose,
      toggleSystemTheme: (on: boolean) => choose(on ? null : theme),
    };
  }, [theme, chosen]);

  return (
    <AppearanceContext value={appearance}>
      <ThemeContext value={theme}>{children}</ThemeContext>
    </AppearanceContext>
  );
}
