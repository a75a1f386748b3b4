/*
 * Draws an animation at the point that the caller's `progress` has reached, so the caller controls
 * the movement.
 */
import LottieView from 'lottie-react-native';
import { Animated } from 'react-native';
import { animations } from './animations';
import type { VectorAnimationProps } from './types';

/**
 * The wrapper lets `progress` be an `Animated.Value`.
 */
const AnimatedLottieView = Animated.createAnimatedComponent(LottieView);

export default function Player({ animation, progress, size }: VectorAnimationProps) {
  return (
    <AnimatedLottieView
      source={animations[animation]}
      progress={progress}
      loop={false}
      style={{ width: size, height: size }}
    />
  );
}
