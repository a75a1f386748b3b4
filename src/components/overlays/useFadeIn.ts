/*
 * Animates one value from 0 to 1 after the component mounts, and stops on unmounting. With reduced
 * motion the fade takes no time, but the delay remains.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';

/** Returns an opacity that fades in once after mounting. */
export function useFadeIn(duration: number, delay: number): Animated.Value {
  const isMotionReduced = useReducedMotion();
  // The initialiser runs once, so later renders keep the same value and the fade doesn't start
  // over.
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const animation = Animated.timing(opacity, {
      toValue: 1,
      duration: isMotionReduced ? 0 : duration,
      delay,
      useNativeDriver: false,
    });
    animation.start();
    return () => animation.stop();
  }, [opacity, duration, delay, isMotionReduced]);
  return opacity;
}
