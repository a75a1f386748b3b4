import { createContext, useContext } from 'react';
import { StyleSheet, type ImageStyle, type TextStyle } from 'react-native';
import {
  backgroundColors,
  styleSheet,
  styleSheetDark,
  textColors,
  type StyleVariables,
} from './appStyleSheet';

export type Theme = 'light' | 'dark';
export const ThemeContext = createContext<Theme>('light');
const variablesByTheme: Record<Theme, StyleVariables> = { light: styleSheet, dark: styleSheetDark };

export const useTheme = (): Theme => useContext(ThemeContext);
/** Returns all style variables of the current theme, for components that take a value as a prop. */
export const useStyleVariables = (): StyleVariables => variablesByTheme[useTheme()];

type Style = TextStyle & Omit<ImageStyle, keyof TextStyle>;
type Sheet = Record<string, { [P in keyof Style]?: Style[P] | keyof StyleVariables }>;
/** The type of the sheet after variables were replaced by their values. */
type Resolved<T> = {
  [K in keyof T]: T[K] extends keyof StyleVariables
    ? StyleVariables[T[K]]
    : T[K] extends object
      ? Resolved<T[K]>
      : T[K];
};
/** All strings in a sheet that start with "$". */
type VariableName<T> = T extends `$${string}`
  ? T
  : T extends object
    ? VariableName<T[keyof T]>
    : never;
/**
 * Rejects names of unknown variables. Mapping the whole sheet to a checked type would do the same, but makes the compiler
 * twenty times slower.
 */
type Checked<T, UnknownName = Exclude<VariableName<T>, keyof StyleVariables>> = [
  UnknownName,
] extends [never]
  ? unknown
  : Record<UnknownName & string, 'is not a style variable'>;

/** Replaces colours that aren't readable as text, or as the background of text. */
function getReadableVariable(property: string, name: keyof StyleVariables): keyof StyleVariables {
  if (property === 'color') return textColors[name] ?? name;
  return (property === 'backgroundColor' && backgroundColors[name]) || name;
}

/**
 * Creates a hook that returns a style sheet for the current theme. Values may be names of style variables. Some colours are
 * replaced where readability needs it: `color: '$primary'` becomes `$primaryText`, see `textColors`.
 */
export function createStyles<const T extends Sheet>(sheet: T & Checked<T>): () => Resolved<T> {
  const sheets: { light?: Resolved<T>; dark?: Resolved<T> } = {};
  return function useStyles() {
    const theme = useTheme();
    const resolveVariable = (property: string, value: unknown) =>
      typeof value === 'string' && value in variablesByTheme[theme]
        ? variablesByTheme[theme][getReadableVariable(property, value as keyof StyleVariables)]
        : value;
    return (sheets[theme] ??= StyleSheet.create(
      JSON.parse(JSON.stringify(sheet), resolveVariable),
    ) as Resolved<T>);
  };
}
