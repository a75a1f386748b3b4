/*
 * Draws a cross and a label for `SwipeRow`, which handles the presses and names the button for
 * screen readers.
 */
import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

/** Content of the Delete button behind a row. */
export function MessagesListDeleteButton() {
  const styles = useStyles();
  return (
    <View style={styles.content}>
      <Image source={images.icons.crossCircleClose} accessible={false} style={styles.cross} />
      <QVText maxFontSizeMultiplier={1.3} style={styles.text}>
        {strings.labels.delete}
      </QVText>
    </View>
  );
}

/**
 * `flex: 1` fills the button, which `SwipeRow` stretches over the row's height, so the label stays
 * centred in tall rows too.
 */
const useStyles = createStyles({
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '$danger',
  },
  cross: { width: 18, height: 18, marginRight: 8 },
  text: { marginTop: 2, fontFamily: '$fontPrimarySemiBold', fontSize: 16, color: 'white' },
});
