/*
 * Collects the suggested first messages and shows them as a horizontally scrolling row of bubbles.
 * The order is fixed: the general suggestions, the member's own question, then the bonus
 * suggestion. Entries without content are dropped before rendering. Each press hands the content
 * to one of two callbacks, depending on whether it is a text or an image URL, and sending is left
 * to the parent.
 */
import { Pressable, ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { screens } from '@/config/screens';
import { keepFocus } from '@/platform/browser/keepFocus';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { UserState } from '@/store';
import { QVCachedImage } from '../images/QVCachedImage';
import { QVText } from '../QVText';

type Props = {
  /** The signed-in member. */
  user: Pick<UserState, 'question'>;
  onPressText: (text: string) => void;
  /** Called with an image, which is sent as a separate message. */
  onPressImage: (photo: { uri: string; customType: string }) => void;
  /**
   * Applied after the strip's own style, so it can override it.
   */
  style?: StyleProp<ViewStyle>;
};

const { CUSTOM_MESSAGE_ICEBREAKER, BONUS_MESSAGE_ICEBREAKER, CUSTOM_MESSAGE_TYPE_EMOJI } =
  constants;
/**
 * This is the same array as in `strings`, not a copy, so entries added to it later appear at the
 * next render.
 */
const { chatSuggestions, bonusChatSuggestion } = strings.messages;

/** Suggestions for the first message to another member. */
export function ChatSuggestionsSlider({ user, onPressText, onPressImage, style }: Props) {
  const styles = useStyles();
  // `content` is a text, or the URL of an image.
  const suggestions = [
    ...chatSuggestions.map((content, index) => ({ id: String(index), content })),
    // The icebreaker question that the signed-in member wrote for their profile.
    { id: CUSTOM_MESSAGE_ICEBREAKER, content: user.question },
    {
      id: BONUS_MESSAGE_ICEBREAKER,
      content: screens.showBonusChatSuggestion ? bonusChatSuggestion : '',
    },
  ].filter(({ content }) => content);
  // With `handled`, a tap on a bubble reaches it while the keyboard is open, instead of only
  // closing the keyboard.
  return (
    <ScrollView
      {...keepFocus}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.strip, style]}
      contentContainerStyle={styles.content}
    >
      {suggestions.map(({ id, content }) => {
        // The prefix alone decides, and it matches both http and https URLs.
        const isImage = content.startsWith('http');
        // The ids are assigned before empty entries are filtered out, so the key and test ID of a
        // bubble don't depend on which others are shown.
        return (
          <Pressable
            key={id}
            {...qvTestID(`${testIds.CHAT_SUGGESTIONS}-${id}`)}
            role="button"
            aria-label={isImage ? 'Picture' : undefined}
            onPress={() => {
              // The emoji type makes `ChatFileMessage` show the sent image at 45 × 45 instead of
              // as a large photo.
              if (isImage) onPressImage({ uri: content, customType: CUSTOM_MESSAGE_TYPE_EMOJI });
              else onPressText(content);
            }}
            style={({ pressed }) => [styles.bubble, pressed && styles.pressed]}
          >
            {isImage ? (
              <QVCachedImage source={{ uri: content }} accessible={false} style={styles.picture} />
            ) : (
              <QVText style={styles.text}>{content}</QVText>
            )}
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const useStyles = createStyles({
  strip: { flexGrow: 0 },
  content: { gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  bubble: {
    minHeight: 76,
    maxWidth: 240,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderColor: '$borderGray',
    borderRadius: 38,
    backgroundColor: '$white',
  },
  pressed: { borderColor: '$primary', backgroundColor: '$messagesChatBubbleUser' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  picture: { width: 45, height: 45 },
});
