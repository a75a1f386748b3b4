/*
 * Shows who has sent a match request and what they wrote, with buttons to accept, decline or
 * report it. The card is mounted invisibly at first. It appears after the message has been laid
 * out, or once all messages are loaded and there is none. What is shown as the message, a text or
 * an image, is also what is passed on when the member is reported. The answers are only forwarded
 * to the parent through callbacks.
 */
import { useState } from 'react';
import { Pressable, ScrollView, View, type StyleProp, type ViewStyle } from 'react-native';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { ChatMessage } from '@/store';
import { SimpleButton } from '../buttons/SimpleButton';
import { AvatarImage } from '../images/AvatarImage';
import { QVCachedImage } from '../images/QVCachedImage';
import { QVText } from '../QVText';
import { useBubbleStyles } from './bubbleStyles';

type Props = {
  /** The member who has sent the request. */
  user: Partial<Pick<MemberProfile, 'displayName' | 'photos' | 'isOnline' | 'permissions'>>;
  /** The message sent with the request. */
  message?: ChatMessage | null;
  /** Whether all messages are loaded. If `message` is still missing, the request has none: sending it may have failed. */
  hasLoadedAllMessages?: boolean;
  /**
   * The card keeps no state about the answer, so it stays until the parent stops rendering it. The
   * same holds for declining.
   */
  onPressAccept: () => void;
  onPressDecline: () => void;
  /** Called with the text of the message, or with the URL of the image. */
  onPressReport: (content: string) => void;
  /**
   * Called for a press on the photo or the name, which form one button.
   */
  onPressAvatar: () => void;
  /**
   * Applied last, so an opacity set here would also replace the one that hides the card.
   */
  style?: StyleProp<ViewStyle>;
};

const { labels, messages, groups } = strings;

/** A received match request. Shown instead of the conversation until the member has answered it. */
export function MatchRequestReceived({
  user,
  message,
  hasLoadedAllMessages = false,
  onPressAccept,
  onPressDecline,
  onPressReport,
  onPressAvatar,
  style,
}: Props) {
  const styles = useStyles();
  const bubble = useBubbleStyles();
  // Set by the first layout of the message and not reset afterwards. A mounted card that gets
  // another message therefore stays visible.
  const [hasLayout, setHasLayout] = useState(false);
  // Without `permissions`, the report button is shown. If they are given, `canBeReported` must be
  // true, so an empty object hides the button.
  const { displayName = '', photos, isOnline, permissions } = user;
  // Messages of any type other than `file` are treated as text.
  const isImage = message?.messageType === 'file';
  // Empty if there is no message, or if it lacks its URL or text. Reporting a request without a
  // message therefore passes an empty string.
  const content = (isImage ? message?.url : message?.message) ?? '';
  // Hidden until the message has its layout, so that everything appears at once.
  const isShown = hasLayout || (hasLoadedAllMessages && !message);

  // The hidden card has to be rendered, because the `onLayout` that reveals it fires only for
  // mounted views. Leaving it out until `isShown` is true would keep a request with a message from
  // ever appearing. While hidden, it is transparent, ignores touches and is skipped by screen
  // readers. For example, a null message keeps it hidden while messages are loading. When
  // `hasLoadedAllMessages` becomes true, it appears with just the name and the buttons.
  return (
    <View aria-hidden={!isShown} style={[styles.card, !isShown && styles.hidden, style]}>
      {/* The buttons scroll too. Fixed ones would leave no space for the message in a small window. */}
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.request}>
          <Pressable
            {...qvTestID(testIds.CHAT_MATCH_REQUEST_USERNAME)}
            role="button"
            onPress={onPressAvatar}
            style={({ pressed }) => [styles.requester, pressed && styles.pressed]}
          >
            <View {...qvTestID(testIds.CHAT_MATCH_REQUEST_AVATAR)} accessible={false}>
              <AvatarImage source={photos?.[0]} style={styles.photo} />
              {isOnline && (
                <View role="img" aria-label={strings.community.onlineNow} style={styles.online} />
              )}
            </View>
            <QVText style={styles.says}>
              {message ? `${displayName} ${messages.says}:` : displayName}
            </QVText>
          </Pressable>
          {message ? (
            <View onLayout={() => setHasLayout(true)} style={styles.message}>
              {isImage ? (
                <>
                  <QVCachedImage
                    {...qvTestID(testIds.CHAT_MATCH_REQUEST_IMAGE)}
                    source={{ uri: content }}
                    alt="Photo"
                    contentFit="contain"
                    style={styles.picture}
                  />
                  <QVText
                    style={styles.waving}
                  >{`${displayName} ${messages.isWavingAtYou}`}</QVText>
                  <QVText style={styles.waving}>{messages.acceptToStartChatting}</QVText>
                </>
              ) : (
                <View style={[bubble.other, styles.bubble]}>
                  <QVText style={styles.text}>
                    {labels.openQuote + content + labels.closeQuote}
                  </QVText>
                </View>
              )}
            </View>
          ) : null}
          <SimpleButton
            {...qvTestID(testIds.CHAT_MATCH_REQUEST_ACCEPT)}
            text={labels.accept}
            onPress={onPressAccept}
            style={[styles.button, styles.accept]}
          />
          <SimpleButton
            {...qvTestID(testIds.CHAT_MATCH_REQUEST_DECLINE)}
            text={labels.decline}
            onPress={onPressDecline}
            buttonColor={styles.plain.backgroundColor}
            textColor={styles.declineText.color}
            style={styles.button}
          />
        </View>
        {(!permissions || permissions.canBeReported) && (
          <SimpleButton
            text={groups.reportAndBlock}
            onPress={() => onPressReport(content)}
            buttonColor={styles.plain.backgroundColor}
            textColor={styles.reportText.color}
            fontSize={16}
            style={styles.button}
          />
        )}
      </ScrollView>
    </View>
  );
}

/**
 * `plain`, `declineText` and `reportText` aren't applied as styles: the component reads their
 * colours and passes them to `SimpleButton` as props. `accept` follows `button` in the style
 * array, so its top margin of 24 replaces the 8.
 */
const useStyles = createStyles({
  card: { flex: 1, backgroundColor: '$white' },
  content: { flexGrow: 1, paddingHorizontal: 16, paddingVertical: 12 },
  hidden: { opacity: 0, pointerEvents: 'none' },
  request: { flexGrow: 1, justifyContent: 'center' },
  requester: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 12,
    borderRadius: 28,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  photo: { width: 48, height: 48 },
  online: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 14,
    height: 14,
    borderWidth: 2,
    borderRadius: 7,
    borderColor: '$white',
    backgroundColor: '$profileOnlineNow',
  },
  says: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
  message: { alignItems: 'center', marginTop: 12 },
  bubble: { maxWidth: '100%', paddingVertical: 10, paddingHorizontal: 14 },
  text: { fontSize: 16, lineHeight: 22 },
  picture: { width: 146, height: 120, marginBottom: 12 },
  waving: {
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  button: { marginTop: 8, marginBottom: 0 },
  accept: { marginTop: 24 },
  plain: { backgroundColor: '$white' },
  declineText: { color: '$primary' },
  reportText: { color: '$feedHeaderSecondaryText' },
});
