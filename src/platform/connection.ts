import NetInfo from '@react-native-community/netinfo';

/** Calls the listener with the current connection state and after every change. Returns a cleanup function. */
export const watchConnection = (listener: (isConnected: boolean) => void): (() => void) =>
  NetInfo.addEventListener(({ type, isConnected }) => {
    console.debug('Connection', type, isConnected);
    listener(isConnected === true);
  });
