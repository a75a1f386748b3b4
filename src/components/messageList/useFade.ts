import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** Returns an opacity, and `fade` to animate it. `fade` resolves with false if another fade has interrupted it. */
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
