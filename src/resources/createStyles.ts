import { createContext, useContext } from 'react';
import { StyleSheet, type ImageStyle, type TextStyle } from 'react-native';
import {
  groundColors,
  styleSheet,
  styleSheetDark,
  textColors,
  type StyleVariables,
} from './appStyleSheet';

export type Theme = 'light' | 'dark';
export const ThemeContext = createContext<Theme>('light');
const sets: Record<Theme, StyleVariables> = { light: styleSheet, dark: styleSheetDark };

export const useTheme = (): Theme => useContext(ThemeContext);
/** All style variables of the theme in force, for values that a component takes as a prop. */
export const useStyleVariables = (): StyleVariables => sets[useTheme()];

type Style = TextStyle & Omit<ImageStyle, keyof TextStyle>;
type Sheet = Record<string, { [P in keyof Style]?: Style[P] | keyof StyleVariables }>;
/** The sheet with the variables' own types: a width can't be a font. */
type Resolved<T> = {
  [K in keyof T]: T[K] extends keyof StyleVariables
    ? StyleVariables[T[K]]
    : T[K] extends object
      ? Resolved<T[K]>
      : T[K];
};
/** The texts of a sheet that begin with "$". */
type Named<T> = T extends `$${string}` ? T : T extends object ? Named<T[keyof T]> : never;
/**
 * All of them have to name a variable. Laying a checked copy over the whole sheet would say the same, but costs the
 * compiler twenty times as much.
 */
type Checked<T, Misspelt = Exclude<Named<T>, keyof StyleVariables>> = [Misspelt] extends [never]
  ? unknown
  : Record<Misspelt & string, 'is no style variable'>;

/** The variable that a property is drawn with. What is to be read takes a colour that can be. */
function variableFor(property: string, name: keyof StyleVariables): keyof StyleVariables {
  if (property === 'color') return textColors[name] ?? name;
  return (property === 'backgroundColor' && groundColors[name]) || name;
}

/**
 * A style sheet whose values may name style variables. It is made once for each theme. Some colours have a stand-in where
 * there is text, so `color: '$primary'` is drawn as `$primaryText`: see `textColors`.
 */
export function createStyles<const T extends Sheet>(sheet: T & Checked<T>): () => Resolved<T> {
  const made: { light?: Resolved<T>; dark?: Resolved<T> } = {};
  return function useStyles() {
    const theme = useTheme();
    const named = (property: string, value: unknown) =>
      typeof value === 'string' && value in sets[theme]
        ? sets[theme][variableFor(property, value as keyof StyleVariables)]
        : value;
    return (made[theme] ??= StyleSheet.create(JSON.parse(JSON.stringify(sheet), named)));
  };
}
