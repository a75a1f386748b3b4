/*
 * Fades in a centred spinner that fills its parent but lets touches through. The exported
 * component mounts the inner one only while `visible` is true, so each new request starts again
 * with the delay.
 */
import { ActivityIndicator, Animated, StyleSheet } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { useFadeIn } from './useFadeIn';

type Props = { visible: boolean };

/** Loading indicator on top of its parent view, which stays usable. */
export const QVActivityIndicator = ({ visible }: Props) => (visible ? <Indicator /> : null);

/**
 * A component of its own, because `useFadeIn` starts on mounting. Nothing shows for 300 ms, and
 * full opacity is reached after 500 ms.
 */
function Indicator() {
  const { $primary } = useStyleVariables();
  const opacity = useFadeIn(200, 300); // quick requests show no indicator
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.centered, { opacity }]}>
      <ActivityIndicator
        role="progressbar"
        accessibilityLabel="Loading"
        size="large"
        color={$primary}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  centered: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
