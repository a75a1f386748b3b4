/*
 * Renders a name, an optional one-line preview and a close button without any state of its own, so
 * the strip stays until the parent clears ChatInput's `replyTo`.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { FeedUser } from '@/services/feeds/types';
import { IconButton } from '../buttons/IconButton';
import { QVText } from '../QVText';

type Props = {
  /**
   * If `data` is missing, the label for a deleted user takes the place of the name.
   */
  member: Pick<FeedUser, 'id' | 'data'>;
  /** Text of the post or comment that the member replies to. */
  text?: string;
  onClose?: () => void;
};

/** Strip above the text field that shows whom the member is replying to. */
export function ReplyStrip({ member, text = '', onClose }: Props) {
  // A text of nothing but spaces is trimmed to an empty string and gets no preview line.
  const styles = useStyles();
  return (
    <View style={styles.strip}>
      <View style={styles.line} />
      <View style={styles.texts}>
        <QVText numberOfLines={1} style={styles.name}>
          {strings.messages.replyingTo}
          {member.data?.name ?? strings.labels.deletedUser}
        </QVText>
        {text.trim() ? (
          <QVText numberOfLines={1} style={styles.preview}>
            {text.trim()}
          </QVText>
        ) : null}
      </View>
      <IconButton
        label="Stop replying"
        icon={images.icons.crossCloseGray}
        size={20}
        onPress={onClose}
      />
    </View>
  );
}

/**
 * The left margin of 54 adds up ChatInput's regular layout: 12 and 34 for the photo column, plus 8
 * beside the field. Change them together.
 */
const useStyles = createStyles({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: 8,
    marginLeft: 54, // aligned with the text field
    marginRight: 8,
  },
  line: { width: 3, alignSelf: 'stretch', borderRadius: 2, backgroundColor: '$primary' },
  texts: { flex: 1, paddingVertical: 2, paddingLeft: 10 },
  name: { fontFamily: '$fontTitle', fontSize: 14, lineHeight: 20 },
  preview: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
});
