/*
 * Renders the composer's bottom bar, which leaves the text, the photo and the sending to its
 * parent. The parent passes the length of the text and whether it can be sent, and gets callbacks
 * for the two buttons. The only thing remembered here is the time of the last tap on the send
 * button.
 */
import { Image } from '@/platform/Image';
import { useRef } from 'react';
import { Pressable, View } from 'react-native';
import { CharacterCounter } from '@/components/composer/CharacterCounter';
import { InputButton } from '@/components/composer/InputButton';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

type Props = {
  textLength: number;
  sendButtonDisabled: boolean;
  isEditing: boolean;
  /** If this is undefined, the photo button is hidden. */
  onPressAddPhoto?: () => void;
  onPressSend: () => void;
};

const REPEATED_TAP_MS = 1000;

/** Bar at the bottom of the composer: adds a photo, counts the characters, and sends the post. */
export function PostToGroupActionsBar({
  textLength,
  sendButtonDisabled,
  isEditing,
  onPressAddPhoto,
  onPressSend,
}: Props) {
  const styles = useStyles();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  // A ref, because the next tap must see the new time at once and nothing on the screen depends on
  // it. With `-Infinity`, the first tap is infinitely far from the previous one and never counts
  // as repeated.
  const lastTapTime = useRef(-Infinity);

  /**
   * Sends the post. Ignores a tap that follows another one within `REPEATED_TAP_MS`, so that a double tap doesn't post twice. It
   * doesn't matter whether the button was disabled at the first tap.
   */
  function handleSendPress() {
    const now = Date.now();
    const isRepeated = now - lastTapTime.current < REPEATED_TAP_MS;
    // Ignored taps are stored too, so each one extends the wait. After a tap at 0 ms, taps at 600
    // and 1200 ms are both ignored, and one at 2200 ms is accepted because 1000 is not less than
    // `REPEATED_TAP_MS`.
    lastTapTime.current = now;
    if (!isRepeated && !sendButtonDisabled) onPressSend();
  }

  // The send button gets `aria-disabled` instead of `disabled`, so that `handleSendPress` also
  // learns about taps while nothing can be sent. It checks `sendButtonDisabled` itself.
  return (
    <View style={styles.bar}>
      {onPressAddPhoto && (
        <Pressable
          role="button"
          onPress={onPressAddPhoto}
          style={({ pressed }) => [styles.button, styles.photoButton, pressed && styles.pressed]}
        >
          <Image
            source={images.icons.postToGroupsCamera}
            tintColor={$feedHeaderSecondaryText}
            style={styles.camera}
          />
          <QVText maxFontSizeMultiplier={1.5} style={styles.photoLabel}>
            {strings.groups.addPhoto}
          </QVText>
        </Pressable>
      )}
      <View style={styles.end}>
        <CharacterCounter textLength={textLength} />
        <InputButton
          {...qvTestID(testIds.POSTING_POST)}
          label={isEditing ? strings.labels.save : strings.labels.post}
          aria-disabled={sendButtonDisabled}
          onPress={handleSendPress}
        />
      </View>
    </View>
  );
}

/**
 * `marginLeft: 'auto'` keeps the counter and the send button at the right edge even if there is no
 * photo button.
 */
const useStyles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingVertical: 4,
    paddingHorizontal: 4,
    borderTopWidth: 1,
    borderColor: '$messagesInputTopBorderColor',
    backgroundColor: '$white',
  },
  button: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  photoButton: { flexDirection: 'row', gap: 8, flexShrink: 1 },
  camera: { width: 24, height: 24 },
  photoLabel: { flexShrink: 1, lineHeight: 22, color: '$feedHeaderSecondaryText' },
  end: { flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 'auto' },
});
