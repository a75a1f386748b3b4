/** Text that supports `maxFontSizeMultiplier`. On phones, React Native's own component does. */
// oxlint-disable-next-line no-restricted-imports -- only used by `QVText`
export { Text as LimitedText } from 'react-native';
