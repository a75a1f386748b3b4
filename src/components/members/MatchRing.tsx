/*
 * Draws the remaining share of a match as an arc around its children, which are centred on top.
 * Days become a fraction, and the fraction sets the arc's length, rotation and colour.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Circle, Svg } from '@/platform/svg';
import { constants } from '@/resources/constants';
import { useStyleVariables } from '@/resources/createStyles';

type Props = PropsWithChildren<{
  daysLeft: number;
  size: number;
  thickness: number;
  style?: StyleProp<ViewStyle>;
}>;

/** Ring that empties clockwise as the days of a match run out. */
export function MatchRing({ daysLeft, size, thickness, style, children }: Props) {
  const { $expiringMatchNormal, $expiringMatchDanger } = useStyleVariables();
  // Clamped, so that odd day counts draw a full ring or none.
  const fraction = Math.min(Math.max(daysLeft / constants.TOTAL_MATCH_DAYS, 0), 1);
  // A stroke is centred on its path. With size 76 and thickness 5 the radius is 35.5, and the
  // outer edge lands exactly at 38.
  const radius = (size - thickness) / 2;
  const circumference = 2 * Math.PI * radius;
  // A quarter left starts the arc at -180 degrees, on the left, and runs clockwise to the top.
  // Exactly half still has the normal colour.
  return (
    <View style={[styles.ring, { width: size, height: size }, style]}>
      {fraction > 0 && (
        <Svg width={size} height={size} style={StyleSheet.absoluteFill}>
          <Circle
            cx={size / 2}
            cy={size / 2}
            r={radius}
            fill="none"
            stroke={fraction < 0.5 ? $expiringMatchDanger : $expiringMatchNormal}
            strokeWidth={thickness}
            strokeDasharray={[fraction * circumference, circumference]}
            // The arc always ends at the top.
            transform={`rotate(${-90 - 360 * fraction} ${size / 2} ${size / 2})`}
          />
        </Svg>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ ring: { alignItems: 'center', justifyContent: 'center' } });
