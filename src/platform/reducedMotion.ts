/** Whether the member has asked the phone for less movement. */
export { useReducedMotion } from 'react-native-reanimated';
