import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { Circle, Path, Svg } from '@/platform/drawing';
import { useStyleVariables } from '@/resources/createStyles';

type Props = {
  /** The password is shown. */
  selected?: boolean;
};

const lid = 'M2.5 12Q12 22.5 21.5 12';
const lashes = 'M12 17.2V20.5M6.6 15.7L5 18.5M17.4 15.7L19 18.5';

/** An eye that opens while the password is shown. */
export function PasswordEye({ selected = false }: Props) {
  const stroke = useStyleVariables().$grayIcon;
  const isCalm = useReducedMotion();
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(progress, {
      toValue: selected ? 1 : 0,
      duration: isCalm ? 0 : 600,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  }, [selected, isCalm, progress]);

  const from = (closed: number, open: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [closed, open] });
  const line = { stroke, strokeWidth: 1.8, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <View style={styles.eye}>
      <Svg viewBox="0 0 24 24">
        <Path d={lid} {...line} />
      </Svg>
      {/* The upper lid lies on the lower one and rises. */}
      <Animated.View style={[styles.layer, { transform: [{ scaleY: from(1, -1) }] }]}>
        <Svg viewBox="0 0 24 24">
          <Path d={lid} {...line} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, { opacity: from(1, 0) }]}>
        <Svg viewBox="0 0 24 24">
          <Path d={lashes} {...line} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, { opacity: from(0, 1) }]}>
        <Svg viewBox="0 0 24 24">
          <Circle cx={12} cy={12} r={2.8} {...line} />
        </Svg>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  eye: { width: 21, height: 21 },
  layer: { ...StyleSheet.absoluteFill },
});
