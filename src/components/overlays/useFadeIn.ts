import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** An opacity that rises once, when the component comes. */
export function useFadeIn(duration: number, delay: number): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const rise = Animated.timing(opacity, { toValue: 1, duration, delay, useNativeDriver: false });
    rise.start();
    return () => rise.stop();
  }, [opacity, duration, delay]);
  return opacity;
}
