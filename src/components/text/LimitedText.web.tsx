// oxlint-disable-next-line no-restricted-imports -- only used by `QVText`
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useFontScale } from '@/resources/device';

/** Text that supports `maxFontSizeMultiplier`, which React Native Web ignores. */
export function LimitedText({ maxFontSizeMultiplier, style, ...props }: TextProps) {
  const scale = (maxFontSizeMultiplier || Infinity) / useFontScale();
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  const limitedStyle = scale < 1 && {
    fontSize: fontSize && fontSize * scale,
    lineHeight: lineHeight && lineHeight * scale,
  };
  return <Text {...props} style={[style, limitedStyle]} />;
}
