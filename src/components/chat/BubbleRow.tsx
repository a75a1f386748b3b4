import type { PropsWithChildren } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { ChatMessage } from '@/store';
import { AvatarImage } from '../images/AvatarImage';

type Props = PropsWithChildren<{
  message: ChatMessage;
  /** The sender's name in the app. Defaults to their nickname at the chat service, which members can change freely. */
  name?: string;
  /** Whether the signed-in member has sent the message. Their own messages are on the right, without an avatar. */
  isUser: boolean;
  /**
   * Shows the avatar of the other member, and adds space above the bubble. Set for the first of consecutive messages by the
   * same sender.
   */
  showAvatar: boolean;
  /** Whether the sender's account was deleted. */
  containsDeletedUser?: boolean;
  onPressAvatar?: (message: ChatMessage) => void;
  style?: StyleProp<ViewStyle>;
}>;

/** Aligns a chat bubble to the sender's side, next to their avatar. */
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
