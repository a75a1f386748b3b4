import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** An opacity that follows orders. `fade` answers whether it got there, or was told otherwise meanwhile. */
export function useFade(start: 0 | 1) {
  const [opacity] = useState(() => new Animated.Value(start));
  useEffect(() => () => opacity.stopAnimation(), [opacity]);

  const fade = (toValue: 0 | 1, duration: number, delay = 0) =>
    new Promise<boolean>((resolve) => {
      Animated.timing(opacity, { toValue, duration, delay, useNativeDriver: false }).start(
        ({ finished }) => resolve(finished),
      );
    });
  return { opacity, fade };
}
