/*
 * Draws a switch from a `Pressable` and two views, and takes the `ToggleProps` of the native one.
 * It keeps no state: a press reports the opposite of `on`, and the thumb moves when the parent
 * passes the new value.
 */
import { Pressable, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import type { ToggleProps } from './Toggle';

/** Switch for browsers that looks like the native one on phones. */
export function Toggle({ label, on, disabled, offColor, onChange, testID }: ToggleProps) {
  const styles = useStyles();
  return (
    <Pressable
      role="switch"
      aria-label={label}
      aria-checked={on}
      disabled={disabled}
      testID={testID}
      onPress={() => onChange?.(!on)}
      style={[styles.area, disabled && styles.disabled]}
    >
      <View
        style={[
          styles.track,
          offColor ? { backgroundColor: offColor } : null,
          on && styles.trackOn,
        ]}
      >
        <View style={[styles.thumb, on && styles.thumbOn]} />
      </View>
    </Pressable>
  );
}

/**
 * Inside its padding the track is 51 - 2 * 2 = 47 wide. The thumb takes 27 of that, so a margin of
 * 20 moves it exactly to the right end.
 */
const useStyles = createStyles({
  area: { height: 44, justifyContent: 'center' },
  disabled: { opacity: 0.5 },
  track: { width: 51, height: 31, padding: 2, borderRadius: 16, backgroundColor: '$lighterGray' },
  trackOn: { backgroundColor: '$highlight' },
  thumb: {
    width: 27,
    height: 27,
    borderRadius: 14,
    backgroundColor: '#ffffff',
    boxShadow: '0 2px 6px rgba(35, 31, 32, 0.24)',
  },
  thumbOn: { marginLeft: 20 },
});
