/*
 * Shows one post, comment or reply with its header, author, text, attachments and reactions. The
 * exported card gets the record to show from `useRecord` and passes it through an error boundary
 * to `Card`, which decides from the member's moderation lists whether to show nothing, a notice or
 * the content. `Body` then lays out the content and works out text, menu and attachments from the
 * same record. The handlers for the card, the author and the group get that record too.
 */
import { memo, type PropsWithChildren } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { getPhotoKey } from '@/services/feeds/activityDisplay';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedMention, FeedPicture, OpenGraph } from '@/services/feeds/types';
import {
  getAuthor,
  flattenRecord,
  isComment,
  type PostOrComment,
} from '@/services/members/authors';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { useRecord } from '@/services/posts/useRecord';
import { LiveNowBadge } from '../LiveNowBadge';
import { OpenGraphCard } from '../OpenGraphCard';
import { ReactionsActionBar, type ReactionsActionBarProps } from '../reactions/ReactionsActionBar';
import { TextWithMentions } from '../text/TextWithMentions';
import { useModerationLists } from '../useModerationLists';
import { AuthorLine } from './AuthorLine';
import { CardHeader } from './CardHeader';
import { CardImage } from './CardImage';
import { cardText } from './cardText';
import { ReportedNotice } from './ReportedNotice';
import { ignoreLongPress } from './ignoreLongPress';
import { useCover } from './useCover';

type RecordHandler = (record: PostOrComment) => void;
type GetMenu = (record: PostOrComment) => KebabMenuItem[];

export interface FeedActivityCardProps extends ReactionsActionBarProps {
  /** "home" for lists that mix the posts of all groups. They show the group's name above the post. */
  homeOrForum?: 'home' | 'forum';
  /** In a thread, comments are shown in bubbles. */
  feedOrThread?: 'feed' | 'thread';
  /** 1 indents the card as a comment, 2 as a reply. */
  level?: number;
  /** Text that a comment replies to, for comments shown outside of their thread. */
  parentBlurb?: string;
  /**
   * Without it, the card ends with a padding of 14 in place of the bar.
   */
  showReactionsActionBar?: boolean;
  /** Shortens comments to a line or two. */
  truncateTextForReplyTeaser?: boolean;
  /** Height of the line below the card. By default, there is no line. */
  dividerHeight?: number;
  /** Style of the card's content below the group name and pin. */
  style?: StyleProp<ViewStyle>;

  /** Called when the card itself is tapped. */
  onPressThread?: RecordHandler;
  /** Called when the author's photo or name is tapped. */
  onPressAvatar?: RecordHandler;
  onPressGroup?: RecordHandler;
  onPressImage?: (url: string) => void;
  onPressLink?: (url: string) => void;
  onPressMention?: (member: FeedMention) => void;
  /** Menu items of a post in home lists and threads. */
  getKebabMenu?: GetMenu;
  /** Menu items of a post in a group. */
  getKebabActivityMenu?: GetMenu;
  /** Menu items of a comment. */
  getKebabReactionMenu?: GetMenu;
  onPressKebabMenu?: (groupName?: string) => void;
}

const getImageUrl = (image: FeedPicture | string): string =>
  typeof image === 'string' ? image : image.url;

/**
 * Picks the menu getter by the place and kind of the record, and calls it during rendering. The
 * list is empty if `isReadOnly` is set or no fitting getter was given.
 */
function getMenuItems({
  activity,
  isReadOnly,
  homeOrForum,
  feedOrThread,
  ...menus
}: FeedActivityCardProps) {
  if (isReadOnly) return [];
  const getPostMenu =
    homeOrForum === 'home' || feedOrThread === 'thread'
      ? menus.getKebabMenu
      : menus.getKebabActivityMenu;
  // A comment without its own getter falls back to the one for posts.
  const getMenu = (isComment(activity) && menus.getKebabReactionMenu) || getPostMenu;
  return getMenu?.(activity) ?? [];
}

type AttachmentsProps = Pick<FeedActivityCardProps, 'onPressImage' | 'onPressLink'> & {
  image: ReturnType<typeof StreamHelper.getImageFromActivity>;
  og?: OpenGraph;
};

/**
 * A record shows either its photo or a link preview. If it has both, the photo wins and the link
 * is reduced to its URL as text above it.
 */
function Attachments({ image, og, onPressImage, onPressLink }: AttachmentsProps) {
  const styles = useStyles();
  const url = og?.original_url || og?.url;
  if (!image) {
    return og ? (
      <OpenGraphCard
        fullWidthLayout
        og={og}
        onPress={onPressLink}
        style={styles.preview}
        containerStyle={styles.previewFrame}
      />
    ) : null;
  }
  // The key makes React mount a new `CardImage` when the photo changes, because it looks up the
  // remembered height only for its initial state.
  return (
    <>
      {url ? (
        <HyperlinkText
          onPressLink={onPressLink}
          style={styles.link}
          {...qvTestID(testIds.POST_LINK)}
        >
          {url}
        </HyperlinkText>
      ) : null}
      <CardImage key={getPhotoKey(image)} image={image} onPress={onPressImage} />
    </>
  );
}

/**
 * `children` go below the content, inside the card's touch target if there is one, and disappear
 * with the content behind the notice.
 */
function Body(props: PropsWithChildren<FeedActivityCardProps> & { hasBlockedMe: boolean }) {
  const { activity, homeOrForum, feedOrThread, level = 0, hasBlockedMe, style, children } = props;
  const { onPressAvatar, onPressGroup, onPressKebabMenu, showReactionsActionBar } = props;
  const styles = useStyles();
  const item = flattenRecord(activity);
  // The group name needs home and a feed, while the pin is shown outside of home, so no card has
  // both.
  const isHome = homeOrForum === 'home';
  const image = StreamHelper.getImageFromActivity(activity);
  // The photo's URL is passed along so that it can be left out of the text: a post whose text is
  // just that URL has no text block.
  const text = cardText(
    activity,
    image ? getImageUrl(image) : '',
    props.truncateTextForReplyTeaser,
  );
  // Both conditions are needed: a post in a thread has no bubble, nor has a comment in a feed.
  // Without a bubble, cards outside of home get a top margin of 6.
  const isBubble = isComment(activity) && feedOrThread === 'thread';
  return (
    <View {...qvTestID(testIds.POST_WRAPPER_INNER)} accessible={false}>
      {item.is_pinned_live ? <LiveNowBadge inverseColors style={styles.live} /> : null}
      <CardHeader
        groupName={isHome && feedOrThread === 'feed' ? item.feedName : undefined}
        onPressGroup={onPressGroup && (() => onPressGroup(activity))}
        isPinned={!isHome && Boolean(item.is_pinned)}
        blurb={props.parentBlurb}
      />
      <View
        {...qvTestID(testIds.POST_MESSAGE)}
        accessible={false}
        style={[level === 1 && styles.comment, level > 1 && styles.reply, style]}
      >
        <View
          {...qvTestID(testIds.POST_MESSAGE_CONTAINER_OUTER)}
          accessible={false}
          style={isBubble ? styles.bubble : !isHome && styles.forum}
        >
          <AuthorLine
            record={activity}
            hasBlockedMe={hasBlockedMe}
            menuItems={getMenuItems(props)}
            onPressAuthor={onPressAvatar && (() => onPressAvatar(activity))}
            onPressMenu={() => onPressKebabMenu?.(item.feedName)}
          />
          {text ? (
            <View style={styles.text}>
              <TextWithMentions
                text={text}
                users={item.mentionedUsers}
                onPressLink={props.onPressLink}
                onPressMention={props.onPressMention}
                tabletTruncateLineNumber={constants.VIEW_MORE_NUMBER_OF_LINES_FOR_POSTS}
                phoneTruncateCharNumber={constants.CHARACTER_COUNT_POSTS}
                style={styles.message}
              />
            </View>
          ) : null}
          <Attachments
            image={image}
            og={item.attachments?.og}
            onPressImage={props.onPressImage}
            onPressLink={props.onPressLink}
          />
          <View
            {...qvTestID(testIds.POST_REACTIONS_BAR_CONTAINER)}
            accessible={false}
            style={showReactionsActionBar ? styles.reactions : styles.noReactions}
          >
            {showReactionsActionBar && <ReactionsActionBar {...props} />}
          </View>
        </View>
      </View>
      {children}
    </View>
  );
}

/**
 * Applies the moderation rules in order: a hidden or blocked author removes the card, then a
 * report covers it, then a block by the author hides name and photo. The hooks stand above the
 * early return because React needs the same hooks in each render.
 */
function Card(props: PropsWithChildren<FeedActivityCardProps>) {
  const { activity, dividerHeight = 0, onPressThread } = props;
  const styles = useStyles();
  const { blockedUserIds, blockedByUserIds, hiddenUserIds, reportedPostIds } = useModerationLists();
  const { isCovered, uncover } = useCover(activity.id, reportedPostIds);

  const author = getAuthor(activity);
  // The author's id at the feed service, and their member id.
  const authorIds = [author?.id, author?.data?.UserID];
  // A match of either id is enough. A missing id is undefined and matches nothing, since the lists
  // hold strings.
  const isAuthorIn = (list: readonly string[]) => list.some((id) => authorIds.includes(id));
  if (isAuthorIn(hiddenUserIds) || isAuthorIn(blockedUserIds)) return null;

  const body = isCovered ? (
    <ReportedNotice onView={uncover} />
  ) : (
    <Body {...props} hasBlockedMe={isAuthorIn(blockedByUserIds)} />
  );
  // A covered card isn't touchable as a whole, so a tap beside the notice's button doesn't open
  // the thread. `onLongPress` is set because `Pressable` would otherwise call `onPress` after a
  // long hold too, and holding the text to copy it would open the thread.
  return (
    <View {...qvTestID(testIds.POST)} accessible={false} style={styles.card}>
      {onPressThread && !isCovered ? (
        <Pressable
          {...qvTestID(testIds.POST_WRAPPER_OUTER)}
          role="article"
          // Screen readers focus the elements inside one by one.
          accessible={false}
          onPress={() => onPressThread(activity)}
          onLongPress={ignoreLongPress}
          style={({ pressed }) => pressed && styles.pressed}
        >
          {body}
        </Pressable>
      ) : (
        body
      )}
      <View style={[styles.divider, { height: dividerHeight }]} />
    </View>
  );
}

/** A post, comment or reply in any list. */
export const FeedActivityCard = memo(function FeedActivityCard({
  activity: activityProp,
  ...props
}: PropsWithChildren<FeedActivityCardProps>) {
  // If there is no record, nothing is rendered. `memo` skips renders with equal props, which works
  // only if the list keeps the identity of its handlers. Changes of the moderation lists still
  // reach the card through the hook in `Card`.
  const activity = useRecord(activityProp);
  return (
    activity && (
      <ErrorBoundary place="post" row={activity}>
        <Card {...props} activity={activity} />
      </ErrorBoundary>
    )
  );
});

/**
 * `previewFrame` removes the side borders and round corners of the preview, which works because
 * `OpenGraphCard` applies `containerStyle` after its own frame.
 */
const useStyles = createStyles({
  card: { backgroundColor: '$white' },
  pressed: { opacity: 0.9 },
  divider: { backgroundColor: '$separator' },
  live: { marginTop: 8, marginLeft: 16 },
  comment: { marginLeft: 15 },
  reply: { marginLeft: 30 },
  forum: { marginTop: 6 },
  bubble: {
    marginTop: 12,
    marginRight: 15,
    overflow: 'hidden',
    borderRadius: 6,
    backgroundColor: '$messagesChatBubble',
  },
  // Overlaps the bottom of the author's touch target without blocking it.
  text: {
    marginTop: -10,
    paddingVertical: 8,
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
  message: { fontSize: 16, lineHeight: isAndroid ? 20 : 22 },
  link: { marginHorizontal: 16, marginBottom: 8, fontSize: 16, lineHeight: 22 },
  preview: { marginTop: 6, marginBottom: 10 },
  previewFrame: { borderRadius: 0, borderLeftWidth: 0, borderRightWidth: 0 },
  reactions: { marginTop: -6, paddingBottom: 6 },
  noReactions: { paddingBottom: 14 },
});
