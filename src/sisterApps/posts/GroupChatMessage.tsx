/*
 * Draws a record as a chat bubble and decides whether it appears in full, covered by a notice, or
 * not at all. The exported component resolves the record first, so that the bubble, its header and
 * its attachments read the same one. A hidden or blocked author then removes the message together
 * with its nested children, while a reported message keeps its place and shows a notice until the
 * reader uncovers it. The card's props are passed down whole to the inner parts, and just the
 * reply callback is wrapped on the way, to add the text being replied to.
 */
import { memo, useEffect, useState, type PropsWithChildren, type ReactNode } from 'react';
import { Animated, Platform, Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { KebabMenu } from '@/components/menus/KebabMenu';
import { cardText } from '@/components/posts/card/cardText';
import { ReportedNotice } from '@/components/posts/card/ReportedNotice';
import { useCover } from '@/components/posts/card/useCover';
import { OpenGraphCard } from '@/components/posts/OpenGraphCard';
import {
  ReactionsActionBar,
  type ReactionsActionBarProps,
} from '@/components/posts/reactions/ReactionsActionBar';
import { TextWithMentions } from '@/components/posts/text/TextWithMentions';
import { useModerationLists } from '@/components/posts/useModerationLists';
import { QVText } from '@/components/QVText';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { getPermissions } from '@/lib/commonUtils';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedMention } from '@/services/feeds/types';
import { getAuthor, flattenRecord, isActive, type PostOrComment } from '@/services/members/authors';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { useRecord } from '@/services/posts/useRecord';

/**
 * The flag travels on the record, not as a prop of the card, so whoever supplies the record
 * decides whether it pulses.
 */
type DisplayedPost = PostOrComment & { animateBubble?: boolean };
/**
 * Receives the whole card besides the record, so a menu can depend on the card's callbacks and
 * nesting.
 */
type GetMenu = (record: PostOrComment, card: Props) => KebabMenuItem[];

/**
 * The inherited props include isReadOnly and onPressReply, which this component uses itself before
 * it spreads the card into the reactions bar.
 */
interface Props extends ReactionsActionBarProps {
  activity: DisplayedPost;
  /** Whether this is a comment or reply, which is displayed below its parent. */
  isChild?: boolean;
  /**
   * Handed to onPressThread in place of the comment when isChild is set. A child without it opens
   * its own record.
   */
  parentActivity?: PostOrComment;
  /** Nesting level: 2 for a reply to a comment. */
  level?: number;
  /**
   * Gives a size of 35 instead of 40. It has no effect at level 2, where the size is 30.
   */
  smallAvatar?: boolean;
  /**
   * Without the photo, an empty view 40 wide keeps the bubble in its column.
   */
  showAvatar?: boolean;
  /**
   * Controls the whole header, so turning it off also removes the time, the role badge and the
   * menu.
   */
  showUsername?: boolean;
  showReactionsActionBar?: boolean;
  /** Replaces the text of the message. */
  text?: ReactNode;
  /**
   * Applies to the record's own text, and has no effect on content given as `text`.
   */
  numberOfLines?: number;
  /**
   * Takes effect together with isChild. A top-level post is not shortened by it.
   */
  truncateTextForReplyTeaser?: boolean;
  /**
   * Applied before the level 2 margin, which therefore wins over a left margin given here. `style`
   * is applied after it and can override both.
   */
  chatRowStyles?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** The original record, if a list has modified `activity`. */
  comment?: { reaction?: PostOrComment };
  /**
   * Used for children, and takes precedence there over getKebabActivityMenu, which serves as the
   * fallback when this callback is absent.
   */
  getKebabReactionMenu?: GetMenu;
  getKebabActivityMenu?: GetMenu;
  /**
   * Called with the feed name of the flattened record.
   */
  onPressKebabMenu?: (groupName?: string) => void;
  onPressAvatar?: (record: PostOrComment) => void;
  onPressImage?: (url: string) => void;
  onPressLink?: (url: string) => void;
  onPressMention?: (member: FeedMention) => void;
  /** Opens the thread without replying to anyone. */
  onPressThread?: (record: PostOrComment, replyTo?: undefined, shouldScrollToEnd?: boolean) => void;
}

/**
 * The pulse starts after this delay, so the whole animation ends 2000 ms after the effect has run.
 */
const PULSE_DELAY_MS = 1250;
const PULSE_MS = 750;
const { CHARACTER_COUNT_COMMENTS, VIEW_MORE_NUMBER_OF_LINES_FOR_COMMENTS } = constants;

/**
 * `accessible` comes after the spread, so it overrides a value from qvTestID. An accessible
 * wrapper would be treated as one element by screen readers, and the buttons inside it could no
 * longer be reached separately.
 */
const toTestProps = (id: string) => ({ ...qvTestID(id), accessible: false });

/** Animates the message once, to draw attention to it. */
function usePulse(isEnabled: boolean) {
  const isMotionReduced = useReducedMotion();
  // The initializer creates a single animated value that lives as long as the component. A new
  // value on each render would cut the view off from the running animation.
  const [pulse] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The value then stays at 0, which maps to a scale of 1, so the message keeps its normal size.
    if (!isEnabled || isMotionReduced) return undefined;
    // The native driver is left out on the web, where there is no native animation module.
    const animation = Animated.timing(pulse, {
      toValue: 1,
      delay: PULSE_DELAY_MS,
      duration: PULSE_MS,
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start();
    // Stops the animation when the message unmounts or when one of the conditions changes.
    return () => animation.stop();
  }, [isEnabled, isMotionReduced, pulse]);
  // Maps progress to scale: the bubble grows to 1.05 at a quarter, is back at 1 halfway, shrinks
  // to 0.95 at three quarters and ends at 1. Progress of 0.125 gives 1.025. Both ends must be 1,
  // or the message would jump before or after the pulse.
  return pulse.interpolate({
    inputRange: [0, 0.25, 0.5, 0.75, 1],
    outputRange: [1, 1.05, 1, 0.95, 1],
  });
}

/**
 * Being read-only comes first and overrules both callbacks. An empty array is truthy, so a
 * reaction menu that returns no items is final and does not fall through to the activity menu. The
 * reaction menu gets the original record where there is one, because `activity` may be a modified
 * copy.
 */
function getMenuItems(card: Props): KebabMenuItem[] {
  const { activity, isChild, isReadOnly, comment } = card;
  if (isReadOnly) return [];
  return (
    (isChild && card.getKebabReactionMenu?.(comment?.reaction ?? activity, card)) ||
    card.getKebabActivityMenu?.(activity, card) ||
    []
  );
}

function Header(card: Props) {
  const styles = useStyles();
  const { activity, onPressKebabMenu } = card;
  const author = getAuthor(activity);
  // A missing author, an inactive one and one with an empty name all end up with the same label.
  const name = (isActive(author) && author.data?.name) || strings.labels.deletedUser;
  // An inactive author gets no role, so no badge can reveal what the deleted account was.
  const role = isActive(author) ? getPermissions(author, flattenRecord(activity))?.role : undefined;
  return (
    <View {...toTestProps(testIds.FORUM_POST_USERNAME)}>
      <View
        {...toTestProps(`${testIds.FORUM_POST_USERNAME_CONTAINER}.${name}`)}
        style={styles.nameRow}
      >
        <QVText numberOfLines={2} style={styles.name}>
          {name}
        </QVText>
        <MemberRoleBadge role={role} />
        <View {...toTestProps(testIds.FORUM_POST_KEBAB)} style={styles.menu}>
          <KebabMenu
            menuItems={getMenuItems(card)}
            onPressKebabMenu={() => onPressKebabMenu?.(flattenRecord(activity).feedName)}
          />
        </View>
      </View>
      <QVText numberOfLines={1} style={styles.time}>
        {StreamHelper.getTimeFromActivity(activity)}
      </QVText>
    </View>
  );
}

/**
 * The link has two forms. Without an image it becomes a preview card, and with one it becomes
 * plain link text above the picture, so that the message does not show two large blocks. With
 * neither, nothing is drawn.
 */
function Attachments({ activity, onPressImage, onPressLink }: Props) {
  const styles = useStyles();
  const og = flattenRecord(activity).attachments?.og;
  const image = StreamHelper.getImageFromActivity(activity);
  if (!image) {
    return og?.url ? <OpenGraphCard og={og} onPress={onPressLink} style={styles.attached} /> : null;
  }
  // The helper yields either a bare URL or an object that holds one.
  const url = typeof image === 'string' ? image : image.url;
  return (
    <>
      {og?.url ? <HyperlinkText onPressLink={onPressLink}>{og.url}</HyperlinkText> : null}
      <Pressable
        role={onPressImage ? 'button' : 'img'}
        aria-label="Photo"
        disabled={!onPressImage}
        onPress={() => onPressImage?.(url)}
        style={styles.attached}
      >
        <QVCachedImage
          source={{ uri: url }}
          placeholder={images.graphics.defaultArticleImage}
          placeholderContentFit="cover"
          contentFit="cover"
          style={styles.picture}
        />
      </Pressable>
    </>
  );
}

function Message(card: PropsWithChildren<Props>) {
  const { activity, isChild = false, parentActivity, level = 0, text, children } = card;
  const { onPressAvatar, onPressReply, onPressThread } = card;
  const styles = useStyles();
  // These hooks must stay above the early return below: an author can become hidden between two
  // renders, and React requires the same hooks in the same order each time.
  const { hiddenUserIds, blockedUserIds, reportedPostIds } = useModerationLists();
  const { isCovered, uncover } = useCover(activity.id, reportedPostIds);
  const scale = usePulse(activity.animateBubble ?? false);
  const author = getAuthor(activity);
  // Hidden and blocked authors are treated alike. An author without an id cannot be matched, so
  // that message stays.
  if (author?.id && [...hiddenUserIds, ...blockedUserIds].includes(author.id)) return null;

  const {
    attachments,
    mentionedUsers,
    is_pinned: isPinned,
    is_pinned_live: isLive,
  } = flattenRecord(activity);
  const image = StreamHelper.getImageFromActivity(activity);
  // The result may be empty. The bubble then draws no text, and a reply passes on the URL of the
  // link preview, if there is one.
  const messageText = cardText(
    activity,
    typeof image === 'string' ? image : image?.url,
    isChild && card.truncateTextForReplyTeaser,
  );
  // The nesting level is checked first: level 2 with smallAvatar gives 30, level 1 with
  // smallAvatar gives 35, and level 1 without it gives 40.
  const avatarSize = (level === 2 && 30) || (card.smallAvatar && 35) || 40;
  // A live pin wins over an ordinary one, so a record with both flags shows one marker, the live
  // one.
  const marker =
    (isLive && strings.feed.livePinnedMessageWhisperText) ||
    (isPinned && strings.feed.pinnedMessageTitleText);

  // The children are placed outside the animated row and outside the press area, so they neither
  // pulse with their parent nor open its thread. They disappear while the parent is covered. The
  // transform is the last style of the row, so styles from the caller cannot replace the pulse.
  return (
    <View {...toTestProps(testIds.FORUM_POST)}>
      {marker ? (
        <QVText style={[styles.marker, isLive && styles.liveMarker]}>{marker}</QVText>
      ) : null}
      <Animated.View
        {...toTestProps(testIds.FORUM_POST_ANIMATION)}
        style={[
          styles.row,
          card.chatRowStyles,
          level === 2 && styles.reply,
          card.style,
          { transform: [{ scale }] },
        ]}
      >
        {card.showAvatar && !isCovered ? (
          <Pressable
            role="button"
            aria-label={author?.data?.name ?? strings.labels.deletedUser}
            disabled={!author?.data || !isActive(author) || !onPressAvatar}
            onPress={() => onPressAvatar?.(activity)}
          >
            <AvatarImage
              source={isActive(author) ? author.data?.profileImage : null}
              style={{ width: avatarSize, height: avatarSize }}
            />
          </Pressable>
        ) : (
          <View style={styles.noAvatar} />
        )}
        <Pressable
          {...toTestProps(testIds.FORUM_POST_HIGHLIGHT)}
          disabled={isCovered || !onPressThread}
          onPress={() => {
            // A child opens its parent's thread and asks to scroll to the end. Both conditions are
            // needed, because a child without a known parent can only open itself.
            if (isChild && parentActivity) onPressThread?.(parentActivity, undefined, true);
            else onPressThread?.(activity);
          }}
          style={styles.pressArea}
        >
          <View
            {...toTestProps(testIds.FORUM_POST_MESSAGE_OUTER)}
            style={[styles.bubble, isPinned && styles.pinned, isLive && styles.live]}
          >
            <View {...toTestProps(testIds.FORUM_POST_MESSAGE_INNER)}>
              {isCovered ? (
                <ReportedNotice onView={uncover} />
              ) : (
                <View {...toTestProps(testIds.FORUM_POST_MESSAGE_CONTENT)} style={styles.content}>
                  {card.showUsername && <Header {...card} />}
                  {text ??
                    (messageText ? (
                      <TextWithMentions
                        text={messageText}
                        users={mentionedUsers}
                        onPressMention={card.onPressMention}
                        onPressLink={card.onPressLink}
                        numberOfLines={card.numberOfLines}
                        tabletTruncateLineNumber={VIEW_MORE_NUMBER_OF_LINES_FOR_COMMENTS}
                        phoneTruncateCharNumber={CHARACTER_COUNT_COMMENTS}
                        selectable={false}
                        style={styles.text}
                      />
                    ) : null)}
                  <Attachments {...card} />
                  {card.showReactionsActionBar && (
                    <ReactionsActionBar
                      {...card}
                      onPressReply={(recipient, target) =>
                        onPressReply?.(recipient, target, messageText || attachments?.og?.url)
                      }
                    />
                  )}
                </View>
              )}
            </View>
          </View>
        </Pressable>
      </Animated.View>
      {!isCovered && children ? <View style={styles.nested}>{children}</View> : null}
    </View>
  );
}

/** A post, comment or reply as a chat bubble next to its author's photo. */
export const GroupChatMessage = memo(function GroupChatMessage({
  activity: initialActivity,
  ...card
}: PropsWithChildren<Props>) {
  // The memo skips renders with equal props, but the hook still runs inside it, so an update that
  // the hook delivers can redraw the message.
  const activity = useRecord(initialActivity);
  // No record means no output. The resolved record comes after the spread props and is the one
  // that the inner parts receive.
  return activity && <Message {...card} activity={activity} />;
});

/**
 * The pinned and live styles are applied on top of the bubble in that order. A message with both
 * keeps the grey border of `pinned` and takes its background from `live`, which sets no border of
 * its own. The width of `noAvatar` equals the default photo size of 40.
 */
const useStyles = createStyles({
  marker: {
    marginHorizontal: 16,
    marginBottom: 4,
    fontFamily: '$fontTitle',
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  liveMarker: { color: '$primary' },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    marginTop: 1,
    marginBottom: 5,
    marginHorizontal: 16,
    backgroundColor: '$white',
  },
  reply: { marginLeft: 5 },
  noAvatar: { width: 40 },
  pressArea: { flex: 1, marginLeft: 8 },
  bubble: {
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: '$messagesChatBubble',
    backgroundColor: '$messagesChatBubble',
  },
  pinned: { borderColor: '$borderGray', backgroundColor: '$white' },
  live: { backgroundColor: '$liveBackground' },
  content: { padding: 10 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontFamily: '$fontTitle', fontSize: 14, lineHeight: 20 },
  menu: { marginLeft: 'auto' },
  time: { marginBottom: 4, fontSize: 12, lineHeight: 16, color: '$feedHeaderSecondaryText' },
  text: { fontSize: 16, lineHeight: isAndroid ? 20 : 22 },
  attached: { marginTop: 8 },
  picture: { width: '100%', aspectRatio: 4 / 3, borderRadius: 8 },
  nested: { marginLeft: 54 },
});
