import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';

/** An opacity that rises once, when the component comes. */
export function useFadeIn(duration: number, delay: number): Animated.Value {
  const isCalm = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const rise = Animated.timing(opacity, {
      toValue: 1,
      duration: isCalm ? 0 : duration,
      delay,
      useNativeDriver: false,
    });
    rise.start();
    return () => rise.stop();
  }, [opacity, duration, delay, isCalm]);
  return opacity;
}
