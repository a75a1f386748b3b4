/*
 * Lays a dimmed cover with a spinner over the parent while `visible` is true. The outer view
 * catches touches from the first frame, before anything can be seen, because only its contents
 * fade in.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVActivityIndicator } from './QVActivityIndicator';
import { useFadeIn } from './useFadeIn';

type Props = { visible: boolean };

/** Loading indicator that covers the page while a request is pending, and blocks further taps. */
export const QVSpinner = ({ visible }: Props) => (visible ? <Cover /> : null);

function Cover() {
  const styles = useStyles();
  // Same timing as in QVActivityIndicator, which fades itself. It therefore stands beside the
  // fading background: inside it, the two opacities would multiply.
  const opacity = useFadeIn(200, 300);
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover]}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <View style={styles.dimmedBackground} />
      </Animated.View>
      <QVActivityIndicator visible />
    </View>
  );
}

const useStyles = createStyles({
  cover: { zIndex: 1 },
  dimmedBackground: { flex: 1, opacity: 0.7, backgroundColor: '$white' },
});
