/*
 * Renders one post of a member's list as a card: group header, author, text, attachment and
 * reactions. `MemberPostCard` merges the list row with the current record of the post and hands
 * the result to the parts, which pass it on to the shared actions. The parts hold no state of
 * their own, so what they show follows from these props.
 */
import type { MemberPostItem } from 'quorvane-mendra-core';
import { memo } from 'react';
import { Pressable, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { KebabMenu } from '@/components/menus/KebabMenu';
import { CardHeader } from '@/components/posts/card/CardHeader';
import { ignoreLongPress } from '@/components/posts/card/ignoreLongPress';
import { OpenGraphCard } from '@/components/posts/OpenGraphCard';
import { ReactionsBadgesAndCounts } from '@/components/posts/reactions/ReactionsBadgesAndCounts';
import { ReactionToggleButton } from '@/components/posts/reactions/ReactionToggleButton';
import { TextWithMentions } from '@/components/posts/text/TextWithMentions';
import { QVText } from '@/components/QVText';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { getPhotoKey } from '@/services/feeds/activityDisplay';
import type { FeedActivity } from '@/services/feeds/types';
import { openLinkInText } from '@/services/links/openLinkInText';
import { useRecord } from '@/services/posts/useRecord';
import type { PostActions } from './postActions';
import type { MemberPost } from './useMemberPosts';

/**
 * `MemberPostsList` creates `actions` once and keeps it, so `memo` can skip a card whose `item`
 * and `post` are unchanged.
 */
type Props = MemberPost & { actions: PostActions };
/**
 * `post` is the merged object that `MemberPostCard` builds, with actor, `feedId` and `feedName`
 * filled in, not the post of the list row.
 */
type PartProps = { item: MemberPostItem; post: FeedActivity; actions: PostActions };

const { heart, heartActive, chat, bookmark, bookmarkActive, share } = images.reactions;

/**
 * Name, avatar and time come from the list item, while the menu needs the merged post. The hook in
 * the style array is the left operand of `&&`, so it runs on every render, as hooks must.
 */
function AuthorRow({ item, post, actions }: PartProps) {
  const styles = useStyles();
  return (
    <View style={styles.author}>
      <Pressable
        role="button"
        aria-label={item.username}
        onPress={actions.returnToProfile}
        style={({ pressed }) => [styles.avatarArea, pressed && styles.pressed]}
      >
        <AvatarImage source={item.profileImageUrl} style={styles.avatar} />
      </Pressable>
      <View style={[styles.texts, useHasLittleTextSpace() && styles.stacked]}>
        <QVText numberOfLines={2} style={styles.name}>
          {item.username}
        </QVText>
        <QVText style={styles.time}>{item.formattedTimestamp}</QVText>
      </View>
      <KebabMenu menuItems={actions.getMenu(post)} style={styles.menu} />
    </View>
  );
}

/** First photo of the post, or a preview of the page that it links to. */
function Attachment({ item: { images: photos, openGraphData } }: PartProps) {
  const styles = useStyles();
  // A missing or empty list leaves `photo` undefined, and the link preview gets its turn. With
  // three photos and a link, only the first photo is shown.
  const [photo] = photos ?? [];
  if (photo) {
    return (
      // Catches taps, so that they don't open the thread.
      <Pressable role="img" aria-label="Photo" tabIndex={-1} style={styles.notClickable}>
        <QVCachedImage
          source={{ uri: photo.url, cacheKey: getPhotoKey(photo) }}
          contentFit="cover"
          style={styles.photo}
        />
      </Pressable>
    );
  }
  return openGraphData ? (
    <OpenGraphCard
      fullWidthLayout
      og={openGraphData}
      onPress={openLinkInText}
      style={styles.preview}
      containerStyle={styles.previewFrame}
    />
  ) : null;
}

/**
 * Love and bookmark get `own_reactions` and an active icon because they can be on or off; reply
 * and share can't. The actions receive `wasActive`, the state before the tap: for a bookmark, true
 * is tracked as 'Unbookmark' and false as 'Bookmark'. The reply button also passes the actor as
 * the member to reply to, whereas a tap on the card opens the thread without one.
 */
function Reactions({ post, actions }: PartProps) {
  const styles = useStyles();
  const ownReactions = post.own_reactions;
  return (
    <View style={styles.reactions}>
      <View style={styles.buttons}>
        <ReactionToggleButton
          kind="love"
          aria-label="Like"
          own_reactions={ownReactions}
          inactiveIcon={heart}
          activeIcon={heartActive}
          onPress={(_kind, wasActive) => actions.toggleLove(post, wasActive)}
        />
        <ReactionToggleButton
          kind="chat"
          aria-label={strings.labels.reply}
          inactiveIcon={chat}
          onPress={() => actions.openThread(post, post.actor)}
        />
        <ReactionToggleButton
          kind="bookmarkPost"
          aria-label="Bookmark"
          own_reactions={ownReactions}
          inactiveIcon={bookmark}
          activeIcon={bookmarkActive}
          onPress={(_kind, wasActive) => actions.toggleBookmark(post, wasActive)}
        />
        <ReactionToggleButton
          kind="share"
          aria-label="Share"
          inactiveIcon={share}
          onPress={() => void actions.share(post)}
        />
      </View>
      <ReactionsBadgesAndCounts
        reactionCounts={post.reaction_counts}
        onPress={() => actions.openReactions(post)}
      />
    </View>
  );
}

/** Post in the list of a member's posts. */
export const MemberPostCard = memo(function MemberPostCard({
  item,
  post: listedPost,
  actions,
}: Props) {
  const styles = useStyles();
  const currentPost = useRecord(listedPost);
  // Without a record the card renders nothing. This return must stay below the hooks, so that
  // their order is the same on every render.
  if (!currentPost) return null;
  const { userId, username, groupId, groupName } = item;
  // `toPost` omits the actor if the post was already cached, so the record may lack one. Then the
  // item supplies it: `userId` 'u1' and `username` 'Member' give `{ id: 'u1', data: { name:
  // 'Member' } }`.
  const actor = currentPost.actor ?? { id: userId, data: { name: username } };
  // The spread comes first so that the group of the list item wins over the one in the record.
  // `feedId` is what the actions use to find the group, and `feedName` is what they report to
  // analytics.
  const post = { ...currentPost, actor, feedId: groupId, feedName: groupName };
  const parts = { item, post, actions };
  return (
    <View style={styles.card}>
      <Pressable
        role="article"
        accessible={false} // screen readers reach the contents separately
        onPress={() => actions.openThread(post)}
        onLongPress={ignoreLongPress}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <CardHeader
          groupName={groupName}
          onPressGroup={() => actions.openGroup(post)}
          isPinned={false}
        />
        <AuthorRow {...parts} />
        {typeof post.object === 'string' && post.object ? (
          <View style={styles.text}>
            <TextWithMentions
              text={post.object}
              onPressLink={openLinkInText}
              tabletTruncateLineNumber={constants.VIEW_MORE_NUMBER_OF_LINES_FOR_POSTS}
              phoneTruncateCharNumber={constants.CHARACTER_COUNT_POSTS}
              style={styles.postText}
            />
          </View>
        ) : null}
        <Attachment {...parts} />
        <Reactions {...parts} />
      </Pressable>
      <View style={styles.divider} />
    </View>
  );
});

/**
 * The avatar is 24 high in a touch area of at least 44, which leaves 10 above and below it. The
 * menu's margin of -10 outweighs the 8 to the right of the texts, so the menu overlaps their box
 * by 2.
 */
const useStyles = createStyles({
  card: { backgroundColor: '$white' },
  pressed: { opacity: 0.9 },
  author: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, paddingRight: 8 },
  avatarArea: { minHeight: 44, paddingRight: 8, justifyContent: 'center' },
  avatar: { width: 24, height: 24 },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 8, marginRight: 8 },
  stacked: { flexDirection: 'column', alignItems: 'flex-start' },
  name: { flexGrow: 1, flexShrink: 1, fontSize: 14, lineHeight: 20 },
  time: {
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  menu: { marginLeft: -10 },
  text: { paddingTop: 2, paddingBottom: 8, paddingHorizontal: 16 },
  postText: { fontSize: 16, lineHeight: 22 },
  notClickable: { cursor: 'auto' },
  photo: { width: '100%', height: 200, backgroundColor: '$imageLoading' },
  preview: { marginTop: 4 },
  previewFrame: { borderRadius: 0, borderLeftWidth: 0, borderRightWidth: 0 },
  reactions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingLeft: 8,
    paddingRight: 16,
    paddingBottom: 4,
  },
  buttons: { flexDirection: 'row' },
  divider: { height: constants.FEED_DIVIDER_HEIGHT, backgroundColor: '$separator' },
});
