/*
 * Draws a checkbox row whose state belongs to the parent. A press anywhere on the row, text
 * included, calls the toggle callback, and the box changes when the parent passes a new value. The
 * visible text doubles as the accessibility label.
 */
import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

type Props = {
  /** Undefined counts as checked. */
  newsletterChecked?: boolean;
  /**
   * Gets no new value, so the parent has to work it out and must treat undefined as checked, as
   * the row does.
   */
  toggleNewsletterOptIn?: () => void;
};

/** Checkbox to subscribe to the newsletter. */
export function NewsletterCheckbox({ newsletterChecked, toggleNewsletterOptIn }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  // Only an explicit false unchecks the box.
  const isChecked = newsletterChecked !== false;
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChecked}
      aria-label={strings.signup.newsletterText}
      onPress={toggleNewsletterOptIn}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.box, isChecked && styles.checkedBox]}>
        <Image
          source={images.icons.newsletterCheckmark}
          tintColor={$primary}
          style={[styles.check, !isChecked && styles.unchecked]}
        />
      </View>
      <QVText style={styles.text}>{strings.signup.newsletterText}</QVText>
    </Pressable>
  );
}

/**
 * The row's negative margin of 8 cancels its padding of 8, so the box lines up with the content
 * around it while the pressed background reaches 8 further out. The unchecked mark stays mounted
 * and is just transparent.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    marginTop: 8,
    marginHorizontal: -8,
    paddingVertical: 8,
    paddingHorizontal: 8,
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
    borderColor: '$borderGray',
  },
  checkedBox: { borderColor: '$primary' },
  check: { width: 16, height: 16 },
  unchecked: { opacity: 0 },
  text: { flex: 1, lineHeight: 22 },
});
