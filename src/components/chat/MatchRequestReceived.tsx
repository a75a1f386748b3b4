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
  /** Who asks. */
  user: Partial<Pick<MemberProfile, 'displayName' | 'photos' | 'isOnline' | 'permissions'>>;
  /** What they wrote. */
  message?: ChatMessage | null;
  /** The conversation is read to its beginning and holds no such message, as when it never went out. */
  hasNoMessage?: boolean;
  onPressAccept: () => void;
  onPressDecline: () => void;
  /** Gets what was written, or the address of the picture. */
  onPressReport: (content: string) => void;
  onPressAvatar: () => void;
  style?: StyleProp<ViewStyle>;
};

const { labels, messages, groups } = strings;

/** Stands in the place of the conversation until the member has answered the other one's request. */
export function MatchRequestReceived({
  user,
  message,
  hasNoMessage = false,
  onPressAccept,
  onPressDecline,
  onPressReport,
  onPressAvatar,
  style,
}: Props) {
  const styles = useStyles();
  const bubble = useBubbleStyles();
  const [isLaidOut, setIsLaidOut] = useState(false);
  const { displayName = '', photos, isOnline, permissions } = user;
  const isPicture = message?.messageType === 'file';
  const content = (isPicture ? message?.url : message?.message) ?? '';
  // It appears whole, not piece by piece.
  const isShown = isLaidOut || (hasNoMessage && !message);

  return (
    <View aria-hidden={!isShown} style={[styles.card, !isShown && styles.hidden, style]}>
      {/* Buttons that stayed in place would leave the message no room in a small window. */}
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
            <View onLayout={() => setIsLaidOut(true)} style={styles.message}>
              {isPicture ? (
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
