import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { KeyboardEvents } from '@/components/forms/keyboardViews';

/** Spacer with the keyboard's height. It keeps a sheet above the keyboard, which phones don't do for modals. */
export function KeyboardSpace() {
  const [height] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const moveTo = (toValue: number) =>
      Animated.timing(height, { toValue, duration: 250, useNativeDriver: false }).start();
    const listeners = [
      KeyboardEvents.addListener('keyboardWillShow', (keyboard) => moveTo(keyboard.height)),
      KeyboardEvents.addListener('keyboardWillHide', () => moveTo(0)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, [height]);
  return <Animated.View style={{ height }} />;
}
