import { StyleSheet, type StyleProp } from 'react-native';
import { styles, type KitStyles, type PartStyle } from './styles';

/** What an owner changes about the parts of a component. */
export type StyleOverrides = Record<string, StyleProp<PartStyle> | undefined>;

const nothing: KitStyles = {};

export const getStyle = (name: string): KitStyles => styles[name] ?? nothing;

/** Only plain values: a part with a list or a record inside, such as a transform, is passed over. */
const isFlat = (part: PartStyle): boolean =>
  Object.values(part).every((value) => typeof value !== 'object');

/** A component's default looks with the owner's changes on top. */
export function buildStylesheet(name: string, overrides?: StyleOverrides): KitStyles {
  const defaults = getStyle(name);
  if (!overrides || Object.keys(overrides).length === 0) return defaults;
  const built: KitStyles = { ...defaults };
  for (const [part, override] of Object.entries(overrides)) {
    const flat = StyleSheet.flatten(override);
    if (flat && isFlat(flat)) built[part] = { ...defaults[part], ...flat };
  }
  return StyleSheet.create(built);
}

/** Changes the default looks for everything that is built from now on. */
export function updateStyle(name: string, overrides?: StyleOverrides): void {
  styles[name] = buildStylesheet(name, overrides);
}
