import { memo, type PropsWithChildren } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedMention, FeedPicture, OpenGraph } from '@/services/feeds/types';
import { authorOf, flattened, isComment, type PostOrComment } from '@/services/members/authors';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { useRecord } from '@/services/posts/useRecord';
import { LiveNowBadge } from '../LiveNowBadge';
import { OpenGraphCard } from '../OpenGraphCard';
import { ReactionsActionBar, type ReactionsActionBarProps } from '../reactions/ReactionsActionBar';
import { TextWithMentions } from '../text/TextWithMentions';
import { useMemberLists } from '../useMemberLists';
import { AuthorLine } from './AuthorLine';
import { CardHeader } from './CardHeader';
import { CardPicture } from './CardPicture';
import { cardText } from './cardText';
import { ReportedNotice } from './ReportedNotice';
import { useCover } from './useCover';

type OnRecord = (record: PostOrComment) => void;
type GetMenu = (record: PostOrComment) => KebabMenuItem[];

export interface FeedActivityCardProps extends ReactionsActionBarProps {
  /** Lists that mix the posts of all groups are "home": the group's name stands above the post. */
  homeOrForum?: 'home' | 'forum';
  /** In a thread comments stand in bubbles. */
  feedOrThread?: 'feed' | 'thread';
  /** 1 indents the card as a comment, 2 as a reply. */
  level?: number;
  /** What a comment answers, where it stands alone. */
  parentBlurb?: string;
  showReactionsActionBar?: boolean;
  /** Shortens comments to a line or two. */
  truncateTextForReplyTeaser?: boolean;
  /** Of the line under the card; without it there is none. */
  dividerHeight?: number;
  /** Of the row that holds the message. */
  style?: StyleProp<ViewStyle>;

  /** On the card itself. */
  onPressThread?: OnRecord;
  /** On the author's picture or name. */
  onPressAvatar?: OnRecord;
  onPressGroup?: OnRecord;
  onPressImage?: (address: string) => void;
  onPressLink?: (address: string) => void;
  onPressMention?: (member: FeedMention) => void;
  /** Menus: of a post in home lists and threads, of a post in a group, and of a comment. */
  getKebabMenu?: GetMenu;
  getKebabActivityMenu?: GetMenu;
  getKebabReactionMenu?: GetMenu;
  onPressKebabMenu?: (groupName?: string) => void;
}

const addressOf = (picture: FeedPicture | string): string =>
  typeof picture === 'string' ? picture : picture.url;

function menuOf({
  activity,
  isReadOnly,
  homeOrForum,
  feedOrThread,
  ...menus
}: FeedActivityCardProps) {
  if (isReadOnly) return [];
  const ofPost =
    homeOrForum === 'home' || feedOrThread === 'thread'
      ? menus.getKebabMenu
      : menus.getKebabActivityMenu;
  const getMenu = (isComment(activity) && menus.getKebabReactionMenu) || ofPost;
  return getMenu?.(activity) ?? [];
}

type AttachmentsProps = Pick<FeedActivityCardProps, 'onPressImage' | 'onPressLink'> & {
  picture: ReturnType<typeof StreamHelper.getImageFromActivity>;
  og?: OpenGraph;
};

function Attachments({ picture, og, onPressImage, onPressLink }: AttachmentsProps) {
  const styles = useStyles();
  if (!picture) {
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
  return (
    <>
      {og?.url ? (
        <HyperlinkText
          onPressLink={onPressLink}
          style={styles.link}
          {...qvTestID(testIds.POST_LINK)}
        >
          {og.url}
        </HyperlinkText>
      ) : null}
      <CardPicture key={addressOf(picture)} picture={picture} onPress={onPressImage} />
    </>
  );
}

function Body(props: PropsWithChildren<FeedActivityCardProps> & { isBlocked: boolean }) {
  const { activity, homeOrForum, feedOrThread, level = 0, isBlocked, style, children } = props;
  const { onPressAvatar, onPressGroup, onPressKebabMenu, showReactionsActionBar } = props;
  const styles = useStyles();
  const item = flattened(activity);
  const isHome = homeOrForum === 'home';
  const picture = StreamHelper.getImageFromActivity(activity);
  const text = cardText(
    activity,
    picture ? addressOf(picture) : '',
    props.truncateTextForReplyTeaser,
  );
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
            isBlocked={isBlocked}
            menuItems={menuOf(props)}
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
                style={styles.written}
              />
            </View>
          ) : null}
          <Attachments
            picture={picture}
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

function Card(props: PropsWithChildren<FeedActivityCardProps>) {
  const { activity, dividerHeight = 0, onPressThread } = props;
  const styles = useStyles();
  const { blockedUserIds, blockedByUserIds, hiddenUserIds, reportedPostIds } = useMemberLists();
  const { isCovered, uncover } = useCover(activity.id, reportedPostIds);

  const author = authorOf(activity);
  const memberIds = [author?.id, author?.data?.UserID];
  const isIn = (list: readonly string[]) => list.some((id) => memberIds.includes(id));
  if (isIn(hiddenUserIds) || isIn(blockedUserIds)) return null;

  const body = isCovered ? (
    <ReportedNotice onView={uncover} />
  ) : (
    <Body {...props} isBlocked={isIn(blockedByUserIds)} />
  );
  return (
    <View {...qvTestID(testIds.POST)} accessible={false} style={styles.card}>
      {onPressThread && !isCovered ? (
        <Pressable
          {...qvTestID(testIds.POST_WRAPPER_OUTER)}
          role="article"
          // What is in it can be reached one by one.
          accessible={false}
          onPress={() => onPressThread(activity)}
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

/** A post, comment or reply, wherever the app lists them. */
export const FeedActivityCard = memo(function FeedActivityCard({
  activity: given,
  ...props
}: PropsWithChildren<FeedActivityCardProps>) {
  const activity = useRecord(given);
  return (
    activity && (
      <FailureBoundary place="post" row={activity}>
        <Card {...props} activity={activity} />
      </FailureBoundary>
    )
  );
});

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
  // It lies over the lower edge of what can be pressed around the author's picture.
  text: {
    marginTop: -10,
    paddingVertical: 8,
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
  written: { fontSize: 16, lineHeight: isAndroid ? 20 : 22 },
  link: { marginHorizontal: 16, marginBottom: 8, fontSize: 16, lineHeight: 22 },
  preview: { marginTop: 6, marginBottom: 10 },
  previewFrame: { borderRadius: 0, borderLeftWidth: 0, borderRightWidth: 0 },
  reactions: { marginTop: -6, paddingBottom: 6 },
  noReactions: { paddingBottom: 14 },
});
