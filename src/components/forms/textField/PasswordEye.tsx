/*
 * Draws an eye whose lids, lashes and pupil are stacked layers driven by one animated value, from
 * 0 for closed to 1 for open. A change of `selected` starts the animation, and the layers follow
 * without another render.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { Circle, Path, Svg } from '@/platform/svg';
import { useStyleVariables } from '@/resources/createStyles';

type Props = {
  /** Whether the password is visible. */
  selected?: boolean;
};

/**
 * The curve ends at half the height of the 24-unit box, so flipping it vertically leaves the
 * corners of the eye in place.
 */
const lid = 'M2.5 12Q12 22.5 21.5 12';
const lashes = 'M12 17.2V20.5M6.6 15.7L5 18.5M17.4 15.7L19 18.5';

/** Eye icon that opens while the password is visible. */
export function PasswordEye({ selected = false }: Props) {
  const stroke = useStyleVariables().$grayIcon;
  const isMotionReduced = useReducedMotion();
  // Created once and kept across renders. It starts at 0, so an eye that is selected from the
  // start still opens from closed.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(progress, {
      toValue: selected ? 1 : 0,
      duration: isMotionReduced ? 0 : 600,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  }, [selected, isMotionReduced, progress]);

  // Maps the shared progress to a layer's own range. For the upper lid, 1 to -1 passes 0 halfway,
  // where the lid is a flat line.
  const interpolate = (closed: number, open: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [closed, open] });
  const strokeProps = { stroke, strokeWidth: 1.8, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <View style={styles.eye}>
      <Svg viewBox="0 0 24 24">
        <Path d={lid} {...strokeProps} />
      </Svg>
      {/* The upper lid starts on top of the lower one and moves up. */}
      <Animated.View style={[styles.layer, { transform: [{ scaleY: interpolate(1, -1) }] }]}>
        <Svg viewBox="0 0 24 24">
          <Path d={lid} {...strokeProps} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, { opacity: interpolate(1, 0) }]}>
        <Svg viewBox="0 0 24 24">
          <Path d={lashes} {...strokeProps} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, { opacity: interpolate(0, 1) }]}>
        <Svg viewBox="0 0 24 24">
          <Circle cx={12} cy={12} r={2.8} {...strokeProps} />
        </Svg>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  eye: { width: 21, height: 21 },
  layer: { ...StyleSheet.absoluteFill },
});
