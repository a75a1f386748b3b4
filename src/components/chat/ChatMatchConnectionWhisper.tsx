/*
 * Picks one line of text from the state of the match request between two members. The checks run
 * in a fixed order: received request, sent request, match. The first one that applies decides both
 * the wording and what a press does. If none applies, the line is an invitation that doesn't react
 * to presses.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

type Props = {
  /** The other member's name. */
  username?: string;
  matchRequestReceived?: boolean;
  matchRequestSent?: boolean;
  isMatch?: boolean;
  /** Opens the other member's profile. */
  onPressUser?: () => void;
  onPressKeepBrowsing?: () => void;
  style?: StyleProp<TextStyle>;
};

const {
  invite,
  toConnectMessage,
  wantsToConnect,
  keepBrowsing,
  communityMemberWhileWait,
  toRespond,
} = strings.messages;

/** Hint about the match request between two members, or how to send one. Renders nothing once they are matched. */
export function ChatMatchConnectionWhisper({
  username,
  matchRequestReceived,
  matchRequestSent,
  isMatch,
  onPressUser,
  onPressKeepBrowsing,
  style,
}: Props) {
  const styles = useStyles();
  // An undefined or empty name gives no hint, because each wording contains the name.
  if (!username) return null;
  if (matchRequestReceived) {
    return (
      <QVText onPress={onPressUser} style={[styles.line, style]}>
        {`${username} ${wantsToConnect}`}
      </QVText>
    );
  }
  if (matchRequestSent) {
    return (
      <QVText onPress={onPressKeepBrowsing} style={[styles.line, style]}>
        <QVText style={styles.action}>{keepBrowsing}</QVText>
        {` ${communityMemberWhileWait} ${username} ${toRespond}`}
      </QVText>
    );
  }
  // Comes after the request checks, so a matched pair still sees the line of a request whose flag
  // is set.
  if (isMatch) return null;
  return (
    <QVText style={[styles.line, style]}>{`${invite} ${username} ${toConnectMessage}`}</QVText>
  );
}

const useStyles = createStyles({
  line: {
    paddingVertical: 12,
    paddingHorizontal: 24,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  action: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
});
