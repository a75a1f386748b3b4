import { Animated, StyleSheet, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVActivityIndicator } from './QVActivityIndicator';
import { useFadeIn } from './useFadeIn';

type Props = { visible: boolean };

/** Lies over a page that waits for an answer, and keeps it from being pressed again. */
export const QVSpinner = ({ visible }: Props) => (visible ? <Cover /> : null);

function Cover() {
  const styles = useStyles();
  const opacity = useFadeIn(200, 300);
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover]}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <View style={styles.veil} />
      </Animated.View>
      <QVActivityIndicator visible />
    </View>
  );
}

const useStyles = createStyles({
  cover: { zIndex: 1 },
  veil: { flex: 1, opacity: 0.7, backgroundColor: '$white' },
});
