/*
 * Lays out one text message as a bubble inside a `BubbleRow`, which receives the avatar props and
 * the outer style. Own messages have only the optional time above the text, while messages of
 * others have a heading that can hold the name, the role badge and the time. The text itself goes
 * to `TextWithMentions` together with the mentioned users and the handlers for links and mentions.
 */
import { memo } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { formatTime } from '@/lib/chatDates';
import type { Mention } from '@/lib/mentions';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { ChatMessage } from '@/store';
import { MemberRoleBadge } from '../images/MemberRoleBadge';
import { TextWithMentions } from '../posts/text/TextWithMentions';
import { QVText } from '../QVText';
import { BubbleRow } from './BubbleRow';
import { useBubbleStyles } from './bubbleStyles';

type Props = {
  message: ChatMessage;
  /**
   * Falls back to the nickname of the message's sender if it is undefined.
   */
  name?: string;
  /** Whether the signed-in member has sent the message. */
  isUser: boolean;
  showAvatar: boolean;
  /**
   * Has an effect only on messages of others. Own messages show no name even if it is set.
   */
  showUsername?: boolean;
  showTimestamp?: boolean;
  /** The other member, whose role is shown next to the name. */
  chatUser?: Partial<Pick<MemberProfile, 'permissions'>> | null;
  /** Whether the sender's account was deleted. */
  containsDeletedUser?: boolean;
  /**
   * Gets the whole message. The component is memoised with a shallow comparison, so a handler that
   * is created anew at each render of the parent makes every bubble render again.
   */
  onPressAvatar?: (message: ChatMessage) => void;
  onPressLink?: (url: string) => void;
  onPressMention?: (member: Mention) => void;
  /**
   * Styles the row around the bubble, not the bubble.
   */
  style?: StyleProp<ViewStyle>;
};

/** A text message in a conversation. */
export const ChatUserMessage = memo(function ChatUserMessage({
  message,
  name = message.sender?.nickname,
  isUser,
  showAvatar,
  showUsername = false,
  showTimestamp = false,
  chatUser,
  containsDeletedUser = false,
  onPressAvatar,
  onPressLink,
  onPressMention,
  style,
}: Props) {
  const styles = useStyles();
  const bubble = useBubbleStyles();
  // If true, the wide styles come last in the bubble's style array and so replace the limit of 265
  // and the side margin of 50. Own bubbles then keep a left margin of 24, the others have no right
  // margin.
  const hasLittleTextSpace = useHasLittleTextSpace();
  const { message: text = '', createdAt, mentionedUsers } = message;
  // The label for deleted accounts wins over any name, including one that is passed in.
  // `BubbleRow` gets the original name and the flag separately.
  const shownName = containsDeletedUser ? strings.labels.deletedUser : name;
  // Built once because it has two possible places: directly in an own bubble, or at the end of the
  // heading in another member's. It is `false` without a timestamp, which React renders as
  // nothing.
  const time = showTimestamp && (
    <QVText
      style={[styles.time, isUser && styles.ownTime]}
      {...qvTestID(testIds.CHAT_MESSAGE_ID_13)}
    >
      {formatTime(createdAt)}
    </QVText>
  );
  return (
    <BubbleRow
      {...{ message, name, isUser, showAvatar, containsDeletedUser, onPressAvatar, style }}
    >
      <View
        // Screen readers can't tell left from right bubbles.
        role="group"
        aria-label={isUser ? 'You' : shownName}
        style={[
          styles.bubble,
          isUser ? [bubble.own, styles.own] : [bubble.other, styles.other],
          hasLittleTextSpace && (isUser ? styles.wideOwn : styles.wide),
        ]}
      >
        {isUser ? (
          time
        ) : (
          <View style={styles.heading}>
            {showUsername && (
              <View style={styles.sender}>
                <QVText numberOfLines={2} style={styles.name}>
                  {shownName}
                </QVText>
                <MemberRoleBadge role={chatUser?.permissions?.role} style={styles.badge} />
              </View>
            )}
            {time}
          </View>
        )}
        <TextWithMentions
          text={text}
          users={mentionedUsers}
          onPressLink={onPressLink}
          onPressMention={onPressMention}
          style={styles.text}
        />
      </View>
    </BubbleRow>
  );
});

const useStyles = createStyles({
  bubble: { flexShrink: 1, maxWidth: 265, paddingTop: 8, paddingHorizontal: 14, paddingBottom: 10 },
  own: { marginLeft: 50 },
  other: { marginRight: 50 },
  wide: { maxWidth: '100%', marginRight: 0 },
  wideOwn: { maxWidth: '100%', marginLeft: 24 },
  // With large type, the time wraps below the name.
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
  name: { flexShrink: 1, fontFamily: '$fontPrimaryMedium', fontSize: 14, lineHeight: 20 },
  badge: { alignSelf: 'center' },
  time: { marginLeft: 'auto', fontSize: 12, lineHeight: 20, color: '$lighterDarkGray' },
  ownTime: { lineHeight: 16, textAlign: 'right' },
  text: { fontSize: 16, lineHeight: 22 },
});
