import { memo, useState } from 'react';
import { Pressable, View } from 'react-native';
import { formatTime } from '@/lib/chatDates';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { ChatMessage } from '@/store';
import { QVCachedImage } from '../images/QVCachedImage';
import { QVText } from '../QVText';
import { BubbleRow } from './BubbleRow';
import { useBubbleStyles } from './bubbleStyles';
import { fitImage } from './fitImage';

type Props = {
  message: ChatMessage;
  name?: string;
  /** Whether the signed-in member has sent the message. */
  isUser: boolean;
  showAvatar: boolean;
  /** Whether to show the time over the image. */
  showMessageInfo?: boolean;
  /** Whether the sender's account was deleted. */
  containsDeletedUser?: boolean;
  onPressAvatar?: (message: ChatMessage) => void;
  /** Called with the image's URL. */
  onPressImage?: (url: string) => void;
};

/**
 * Images with these message types are shown as small emoji. A suggested emoji that is sent with a match request has the
 * type of the request.
 */
const emojiTypes: (string | undefined)[] = [
  constants.CUSTOM_MESSAGE_TYPE_EMOJI,
  constants.CUSTOM_MESSAGE_MATCH_REQUEST,
];

/** Replaces http by https. URLs with a port stay unchanged, because a port serves either http or https, not both. */
const withHttps = (url: string) => url.replace(/http:\/\/(?![^/]*:\d)/, 'https://');

/** Sizes of images that were already shown, so that their rows don't change their height when they are mounted again. */
const sizes = new WeakMap<ChatMessage, ReturnType<typeof fitImage>>();

/** An image message in a conversation. */
export const ChatFileMessage = memo(function ChatFileMessage({
  message,
  name,
  isUser,
  showAvatar,
  showMessageInfo = false,
  containsDeletedUser,
  onPressAvatar,
  onPressImage,
}: Props) {
  const styles = useStyles();
  const bubble = useBubbleStyles();
  const { url = '', customType, createdAt } = message;
  const isEmoji = emojiTypes.includes(customType);
  const [size, setSize] = useState(() => sizes.get(message));
  const showsTime = showMessageInfo && size && !isEmoji;
  return (
    <BubbleRow {...{ message, name, isUser, showAvatar, containsDeletedUser, onPressAvatar }}>
      <Pressable
        role={isEmoji ? undefined : 'button'}
        aria-label={showsTime ? `Photo, ${formatTime(createdAt)}` : 'Photo'}
        disabled={isEmoji}
        onPress={() => onPressImage?.(url)}
        style={[
          isUser ? styles.own : styles.other,
          !isEmoji && [styles.bubble, isUser ? bubble.own : bubble.other],
        ]}
      >
        <QVCachedImage
          key={url}
          source={{ uri: withHttps(url) }}
          onLoad={(imageSize) => {
            const fittedSize = fitImage(imageSize);
            sizes.set(message, fittedSize);
            setSize(fittedSize);
          }}
          contentFit="contain"
          accessible={false}
          style={isEmoji ? styles.emoji : [styles.picture, size]}
        />
        {showsTime && (
          <View style={styles.pill}>
            <QVText
              numberOfLines={1}
              maxFontSizeMultiplier={1.5}
              style={styles.time}
              {...qvTestID(testIds.CHAT_MESSAGE_ID_13)}
            >
              {formatTime(createdAt)}
            </QVText>
          </View>
        )}
      </Pressable>
    </BubbleRow>
  );
});

const useStyles = createStyles({
  bubble: { overflow: 'hidden' },
  own: { marginLeft: 56 },
  other: { marginRight: 56 },
  picture: { width: 128, minHeight: 128 },
  emoji: { width: 45, height: 45 },
  pill: {
    position: 'absolute',
    top: 8,
    right: 8,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: 'rgba(255,255,255,0.8)',
  },
  time: { fontSize: 12, lineHeight: 20, color: '#231f20' },
});
