/*
 * Draws one selectable personality type as a checkbox row. The row keeps no state of its own:
 * `selected` comes in with the option, and a press hands the whole option back to the parent,
 * which decides what changes. Selection shows in the background, the text style and a tick.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { ProfileOption } from '@/store';

type Props = {
  option: ProfileOption & { selected: boolean };
  onPress: (option: ProfileOption) => void;
  testID?: string;
};

/** Full-width row with the image and name of a personality type. */
export function PersonalityTypeListRow({ option, onPress, ...testProps }: Props) {
  const styles = useStyles();
  const { $lightText } = useStyleVariables();
  const { selected, text, imageUrl } = option;
  // The overlay has to come first among the children, because later ones are drawn on top of it.
  return (
    <Pressable
      role="checkbox"
      aria-checked={selected}
      aria-label={text}
      onPress={() => onPress(option)}
      style={styles.row}
      {...testProps}
    >
      {selected && <View style={styles.overlay} />}
      <QVCachedImage source={imageUrl} contentFit="contain" style={styles.image} />
      <QVText style={[styles.text, selected && styles.selectedText]}>{text}</QVText>
      {selected && <Image source={images.icons.tick} tintColor={$lightText} style={styles.tick} />}
    </Pressable>
  );
}

/**
 * The tick is centered for a row with one line of text: the image takes 70 + 2 * 10 = 90, and (90
 * - 18) / 2 = 36. The text's right margin of 50 leaves 16 free beside the tick, which takes 16 +
 * 18 = 34.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -1, // adjacent rows share a border
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '$separatorAlt',
  },
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: '$primary' },
  image: { width: 70, height: 70, marginVertical: 10, marginLeft: 16 },
  text: {
    flex: 1,
    marginVertical: 10,
    marginLeft: 36,
    marginRight: 50,
    fontSize: 20,
    lineHeight: 26,
  },
  selectedText: { fontFamily: '$fontTitle', color: '$lightText' },
  tick: { position: 'absolute', top: 36, right: 16, width: 18, height: 18 },
});
