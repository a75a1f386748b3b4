import { useEffect, useState } from 'react';
import { Animated, Keyboard, type KeyboardEvent } from 'react-native';
import { isIOS } from '@/resources/device';

/** Keeps a sheet above the keyboard. Android moves the whole window by itself. */
export function KeyboardSpace() {
  const [height] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isIOS) return undefined;
    const moveTo = (toValue: number) =>
      Animated.timing(height, { toValue, duration: 250, useNativeDriver: false }).start();
    const listeners = [
      Keyboard.addListener('keyboardWillShow', ({ endCoordinates }: KeyboardEvent) =>
        moveTo(endCoordinates.height),
      ),
      Keyboard.addListener('keyboardWillHide', () => moveTo(0)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, [height]);
  return <Animated.View style={{ height }} />;
}
