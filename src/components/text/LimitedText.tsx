/** A text with a `maxFontSizeMultiplier`. Phones see to that themselves. */
// oxlint-disable-next-line no-restricted-imports -- all others draw it through `QVText`
export { Text as LimitedText } from 'react-native';
