import type { PropsWithChildren } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { ChatMessage } from '@/store';
import { AvatarImage } from '../images/AvatarImage';

type Props = PropsWithChildren<{
  message: ChatMessage;
  /** What the sender's record calls them: a message may say anything. */
  name?: string;
  /** The member's own message: on the right, without a picture. */
  isUser: boolean;
  /** The first of several messages in a row. */
  showAvatar: boolean;
  containsDeletedUser?: boolean;
  onPressAvatar?: (message: ChatMessage) => void;
  style?: StyleProp<ViewStyle>;
}>;

/** Puts what somebody sent on their side of the conversation. */
export function BubbleRow({
  message,
  name = message.sender?.nickname,
  isUser,
  showAvatar,
  containsDeletedUser = false,
  onPressAvatar,
  style,
  children,
}: Props) {
  const styles = useStyles();
  const { sender } = message;
  return (
    <View style={[styles.row, showAvatar && styles.first, isUser && styles.own, style]}>
      {!isUser && (
        <View style={styles.pictureColumn}>
          {showAvatar && (
            <Pressable
              role="button"
              aria-label={containsDeletedUser ? strings.labels.deletedUser : name}
              hitSlop={4}
              disabled={containsDeletedUser || !onPressAvatar}
              onPress={() => onPressAvatar?.(message)}
            >
              <AvatarImage source={sender?.profileUrl} />
            </Pressable>
          )}
        </View>
      )}
      {children}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', paddingTop: 4, paddingHorizontal: 16 },
  first: { paddingTop: 12 },
  own: { justifyContent: 'flex-end' },
  pictureColumn: { width: 40, marginRight: 8 },
});
