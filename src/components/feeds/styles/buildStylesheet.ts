import { StyleSheet, type StyleProp } from 'react-native';
import { styles, type ComponentStyles, type PartStyle } from './styles';

/** Custom styles for the parts of a component. */
export type StyleOverrides = Record<string, StyleProp<PartStyle> | undefined>;

const noStyles: ComponentStyles = {};

export const getStyle = (name: string): ComponentStyles => styles[name] ?? noStyles;

/** Whether a style has no nested values, such as a transform. Overrides with nested values are ignored. */
const hasOnlySimpleValues = (part: PartStyle): boolean =>
  Object.values(part).every((value) => typeof value !== 'object');

/** Returns a component's default styles, merged with the overrides. */
export function buildStylesheet(name: string, overrides?: StyleOverrides): ComponentStyles {
  const defaults = getStyle(name);
  if (!overrides || Object.keys(overrides).length === 0) return defaults;
  const built: ComponentStyles = { ...defaults };
  for (const [part, override] of Object.entries(overrides)) {
    const overrideStyle = StyleSheet.flatten(override);
    if (overrideStyle && hasOnlySimpleValues(overrideStyle))
      built[part] = { ...defaults[part], ...overrideStyle };
  }
  return StyleSheet.create(built);
}

/** Changes the default styles of a component for all later renders. */
export function updateStyle(name: string, overrides?: StyleOverrides): void {
  styles[name] = buildStylesheet(name, overrides);
}
