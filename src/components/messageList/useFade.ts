import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** Returns an animated opacity. `fade` resolves with false if another fade interrupted it. */
export function useFade(initialOpacity: 0 | 1) {
  const [opacity] = useState(() => new Animated.Value(initialOpacity));
  useEffect(() => () => opacity.stopAnimation(), [opacity]);

  const fade = (toValue: 0 | 1, duration: number, delay = 0) =>
    new Promise<boolean>((resolve) => {
      Animated.timing(opacity, { toValue, duration, delay, useNativeDriver: false }).start(
        ({ finished }) => resolve(finished),
      );
    });
  return { opacity, fade };
}
