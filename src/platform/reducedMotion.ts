/** Whether reduced motion is turned on in the system settings. */
export { useReducedMotion } from 'react-native-reanimated';
