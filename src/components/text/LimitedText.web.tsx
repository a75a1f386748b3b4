// oxlint-disable-next-line no-restricted-imports -- all others draw it through `QVText`
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useFontScale } from '@/resources/device';

/** A text with a `maxFontSizeMultiplier`, which browsers don't know. */
export function LimitedText({ maxFontSizeMultiplier, style, ...props }: TextProps) {
  const rest = (maxFontSizeMultiplier || Infinity) / useFontScale();
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  const limited = rest < 1 && {
    fontSize: fontSize && fontSize * rest,
    lineHeight: lineHeight && lineHeight * rest,
  };
  return <Text {...props} style={[style, limited]} />;
}
