import { ActivityIndicator, Animated, StyleSheet } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { useFadeIn } from './useFadeIn';

type Props = { visible: boolean };

/** Says that something loads in the view it stands in, which can be used meanwhile. */
export const QVActivityIndicator = ({ visible }: Props) => (visible ? <Indicator /> : null);

function Indicator() {
  const { $primary } = useStyleVariables();
  const opacity = useFadeIn(200, 300); // what is quick needs no sign
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.middle, { opacity }]}>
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
  middle: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
