import NetInfo from '@react-native-community/netinfo';

/** Tells whether the device is connected, now and with every change, until the function it gives back is called. */
export const watchConnection = (listener: (isConnected: boolean) => void): (() => void) =>
  NetInfo.addEventListener(({ type, isConnected }) => {
    console.debug('Connection', type, isConnected);
    listener(isConnected === true);
  });
