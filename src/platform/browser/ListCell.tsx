/** Wraps each row of a long list. Only browsers need more than a plain view. */
export { View as ListCell } from 'react-native';
