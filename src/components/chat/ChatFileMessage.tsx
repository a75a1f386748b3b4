import { memo, useState } from 'react';
import { Pressable, View } from 'react-native';
import { clockTime } from '@/lib/chatDates';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import type { ChatMessage } from '@/store';
import { QVCachedImage } from '../images/QVCachedImage';
import { QVText } from '../QVText';
import { BubbleRow } from './BubbleRow';
import { useBubbleStyles } from './bubbleStyles';
import { fitPicture } from './fitPicture';

type Props = {
  message: ChatMessage;
  name?: string;
  isUser: boolean;
  showAvatar: boolean;
  /** The time, over the picture. */
  showMessageInfo?: boolean;
  containsDeletedUser?: boolean;
  onPressAvatar?: (message: ChatMessage) => void;
  /** Gets the picture's address. */
  onPressImage?: (address: string) => void;
};

/** Small pictures that were chosen from the suggestions. */
const emojiTypes: (string | undefined)[] = [
  constants.CUSTOM_MESSAGE_TYPE_EMOJI,
  constants.CUSTOM_MESSAGE_MATCH_REQUEST,
];

/** A port answers to one protocol only, so an address that names one is left as it is. */
const secured = (address: string) => address.replace(/http:\/\/(?![^/]*:\d)/, 'https://');

/** Pictures that were on screen before: a row that comes back has its size at once. */
const boxes = new WeakMap<ChatMessage, ReturnType<typeof fitPicture>>();

/** One picture of a conversation. */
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
  const [box, setBox] = useState(() => boxes.get(message));
  const isTimed = showMessageInfo && box && !isEmoji;
  return (
    <BubbleRow {...{ message, name, isUser, showAvatar, containsDeletedUser, onPressAvatar }}>
      <Pressable
        role={isEmoji ? undefined : 'button'}
        aria-label={isTimed ? `Photo, ${clockTime(createdAt)}` : 'Photo'}
        disabled={isEmoji}
        onPress={() => onPressImage?.(url)}
        style={[
          isUser ? styles.own : styles.other,
          !isEmoji && [styles.bubble, isUser ? bubble.own : bubble.other],
        ]}
      >
        <QVCachedImage
          key={url}
          source={{ uri: secured(url) }}
          onLoad={(size) => {
            const fitting = fitPicture(size);
            boxes.set(message, fitting);
            setBox(fitting);
          }}
          contentFit="contain"
          accessible={false}
          style={isEmoji ? styles.emoji : [styles.picture, box]}
        />
        {isTimed && (
          <View style={styles.pill}>
            <QVText numberOfLines={1} maxFontSizeMultiplier={1.5} style={styles.time}>
              {clockTime(createdAt)}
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
