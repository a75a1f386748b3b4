import type { ReactNode } from 'react';
import type { Animated } from 'react-native';
import type { animations } from './animations';

export type VectorAnimationProps = {
  animation: keyof typeof animations;
  /** From 0 to 1. */
  progress: Animated.Value;
  size: number;
  /** Stands in while the player is not there. */
  still: ReactNode;
};
