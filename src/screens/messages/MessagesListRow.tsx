/*
 * Draws one conversation as a row with the partner's picture, name, last message and its time,
 * which opens on a tap and can be removed. The partner is looked up in the channel with the
 * member's id, and one flag, whether that partner is still active, decides picture, name, online
 * dot and badge together. The row is memoised on the channel and that id. A deletion goes through
 * the confirmation given to `RemovableRow` before the channel is handed to `onDelete`.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { RemovableRow } from '@/components/swipe/RemovableRow';
import { SwipeRowButton } from '@/components/swipe/SwipeRowButton';
import { UnreadMark } from '@/components/UnreadMark';
import { formatListDate } from '@/lib/chatDates';
import { Image } from '@/platform/Image';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { listRow } from '@/resources/sharedStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { confirmDeleteConversation } from '@/services/chat/confirmDeleteConversation';
import type { GroupChannel, UserState } from '@/store';

type Props = {
  channel: GroupChannel;
  /**
   * Narrowed to the one field that `arePropsEqual` compares. If the row is to read another user
   * field, compare it there too, or the row keeps showing the old value.
   */
  user: Pick<UserState, 'oauthId'>;
  onPressRow: (channel: GroupChannel) => void;
  /** Deletes the conversation. Called after the member has confirmed this and the row has disappeared. */
  onDelete: (channel: GroupChannel) => void;
};

/**
 * A file message gets a fixed label, whatever its text. A missing message, or one without a text,
 * gives an empty string, so the preview line stays but is blank.
 */
function getPreview({ lastMessage }: GroupChannel): string {
  if (lastMessage?.messageType === 'file') return 'Attachment: 1 Image';
  return lastMessage?.message ?? '';
}

/** Shows whether there is a match request from the other member, or to them. */
function MatchRequestBadge({ channel }: Pick<Props, 'channel'>) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  // `isMatchRequest` is only set for received requests.
  if (channel.isMatchRequest) {
    return (
      <View style={styles.newBadge}>
        <QVText maxFontSizeMultiplier={1.5} style={styles.newText}>
          {strings.messages.newMatchIndicator}
        </QVText>
      </View>
    );
  }
  // A received request has already returned above, so its badge wins if both flags are set. With
  // neither flag there is no badge.
  if (!channel.matchRequestSent) return null;
  return (
    <Image
      source={images.profile.clock}
      tintColor={$primary}
      alt={strings.messages.invitationSent}
      style={styles.clock}
    />
  );
}

/**
 * Compares the channel by identity: one that was changed in place counts as equal and isn't
 * redrawn, so updates must arrive as new objects. A new user object with the same id causes no
 * redraw.
 */
const arePropsEqual = (previous: Props, next: Props) =>
  previous.channel === next.channel && previous.user.oauthId === next.user.oauthId;

/** A conversation in the list. Ignores new event handlers, because they always do the same. */
export const MessagesListRow = memo(function MessagesListRow({
  channel,
  user,
  onPressRow,
  onDelete,
}: Props) {
  const styles = useStyles();
  // If true, the picture shrinks from 60 to 40 and the time moves from the heading to its own
  // line.
  const isTight = useHasLittleTextSpace();
  const partner = SendBirdHelper.getChatUserFromChannel(channel, user);
  // A missing `isActive` counts as active; only an explicit `false` doesn't. The check for
  // undefined also narrows the type, so `partner` can be read without `?.` wherever this flag is
  // true.
  const isPartnerActive =
    !channel.userIsDeleted && partner !== undefined && partner.isActive !== false;
  const isUnread = (channel.unreadMessageCount ?? 0) > 0;
  const { lastMessage } = channel;
  // Built once and placed in one of two spots below, depending on `isTight`. It is empty if there
  // is no last message.
  const time = (
    <QVText maxFontSizeMultiplier={1.5} style={[styles.time, isTight && styles.timeBelow]}>
      {lastMessage ? formatListDate(lastMessage.createdAt) : ''}
    </QVText>
  );

  // These closures keep the handlers of the last redraw, so the parent's handlers mustn't depend
  // on values that change between its renders.
  return (
    <RemovableRow confirmDelete={confirmDeleteConversation} onRemoved={() => onDelete(channel)}>
      <SwipeRowButton
        onPress={() => onPressRow(channel)}
        {...qvTestID(testIds.MESSAGES_THREADS)}
        style={({ pressed }) => [styles.content, pressed && styles.pressed]}
      >
        {isUnread && <UnreadMark />}
        <AvatarImage
          source={isPartnerActive ? partner.profileUrl : null}
          style={isTight ? styles.smallPicture : styles.picture}
        />
        <View style={styles.texts}>
          <View style={styles.heading}>
            <QVText
              numberOfLines={2}
              maxFontSizeMultiplier={1.8}
              style={[styles.name, isUnread && styles.unreadName]}
            >
              {isPartnerActive
                ? (channel.named?.name ?? partner.nickname) // prefers the name in the profile
                : strings.labels.deletedUser}
            </QVText>
            {isPartnerActive && partner.connectionStatus === constants.SENDBIRD_ONLINE_STATE && (
              <View role="img" aria-label={strings.community.onlineNow} style={styles.online} />
            )}
            {isPartnerActive && <MatchRequestBadge channel={channel} />}
            {!isTight && time}
          </View>
          {isTight && time}
          <QVText numberOfLines={1} style={[styles.preview, isUnread && styles.unreadPreview]}>
            {getPreview(channel)}
          </QVText>
        </View>
      </SwipeRowButton>
    </RemovableRow>
  );
}, arePropsEqual);

/**
 * At normal text size, a name of two lines (44), the gap (2), the preview (20) and the padding
 * (16) add up to the minimum height of 82, so rows with short and long names are equally high.
 * `timeBelow` comes after `time` in the style array and so cancels its automatic left margin.
 */
const useStyles = createStyles({
  content: {
    ...listRow,
    minHeight: 82,
    paddingVertical: 8,
    backgroundColor: '$white',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  picture: { width: 60, height: 60 },
  smallPicture: { width: 40, height: 40 },
  texts: { flex: 1, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
  unreadName: { fontFamily: '$fontPrimarySemiBold' },
  online: { width: 8, height: 8, borderRadius: 4, backgroundColor: '$profileOnlineNow' },
  newBadge: {
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: '$inputRadio',
  },
  // Dark in both themes, because the badge is always light.
  newText: { fontFamily: '$fontTitle', fontSize: 12, lineHeight: 14, color: '#231f20' },
  clock: { width: 16, height: 16 },
  time: {
    flexShrink: 0,
    marginLeft: 'auto',
    paddingLeft: 6,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'right',
    color: '$feedHeaderSecondaryText',
  },
  timeBelow: { marginLeft: 0, paddingLeft: 0, textAlign: 'left' },
  // Reserves the space for a text that isn't loaded yet.
  preview: { minHeight: 20, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  unreadPreview: { fontFamily: '$fontPrimarySemiBold', color: '$defaultText' },
});
