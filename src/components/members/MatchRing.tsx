import type { PropsWithChildren } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Circle, Svg } from '@/platform/drawing';
import { constants } from '@/resources/constants';
import { useStyleVariables } from '@/resources/createStyles';

type Props = PropsWithChildren<{
  daysLeft: number;
  size: number;
  thickness: number;
  style?: StyleProp<ViewStyle>;
}>;

/** A ring that empties clockwise while the days of a match run out. */
export function MatchRing({ daysLeft, size, thickness, style, children }: Props) {
  const { $expiringMatchNormal, $expiringMatchDanger } = useStyleVariables();
  const part = Math.min(Math.max(daysLeft / constants.TOTAL_MATCH_DAYS, 0), 1);
  const radius = (size - thickness) / 2;
  const length = 2 * Math.PI * radius;
  return (
    <View style={[styles.ring, { width: size, height: size }, style]}>
      {part > 0 && (
        <Svg width={size} height={size} style={StyleSheet.absoluteFill}>
          <Circle
            cx={size / 2}
            cy={size / 2}
            r={radius}
            fill="none"
            stroke={part < 0.5 ? $expiringMatchDanger : $expiringMatchNormal}
            strokeWidth={thickness}
            strokeDasharray={[part * length, length]}
            // The arc ends at the top, however long it is.
            transform={`rotate(${-90 - 360 * part} ${size / 2} ${size / 2})`}
          />
        </Svg>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ ring: { alignItems: 'center', justifyContent: 'center' } });
