import type { MemberPostItem } from 'quorvane-mendra-core';
import { strings } from '@/resources/strings';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { parsePost } from '@/services/feeds/parseFeedRecords';
import { getCurrentRecord, isCached } from '@/services/posts/postCache';
import { member } from '@/services/session/appStore';

/** Reactions with a button that can be on or off. */
const toggledKinds = ['love', 'bookmarkPost'];

/**
 * Returns the signed-in member's reactions to a post. The response only contains their ids, so the rest comes from the
 * cached post.
 */
function getOwnReactions({ id, ownReactionCounts }: MemberPostItem) {
  const knownReactions = getCurrentRecord<Partial<FeedActivity>>({ id }).own_reactions;
  const getReactions = (kind: string): FeedReaction[] => {
    const reactionId = ownReactionCounts[kind];
    if (!reactionId) return [];
    const reaction = knownReactions?.[kind]?.find(
      (knownReaction) => knownReaction.id === reactionId,
    );
    const user_id = member().oauthId ?? '';
    return [reaction ?? { id: reactionId, kind, activity_id: id, user_id, created_at: '' }];
  };
  return {
    ...knownReactions,
    ...Object.fromEntries(toggledKinds.map((kind) => [kind, getReactions(kind)])),
  };
}

/** Replaces invalid values. The response may contain values of any type in the fields that the author has filled. */
export function toValidItem(item: MemberPostItem): MemberPostItem {
  const { id, userId, username, profileImageUrl, groupId, groupName, images, openGraphData } = item;
  const post = parsePost({
    id,
    actor: { id: userId, data: { name: username, profileImage: profileImageUrl } },
    object: item.content,
    feedId: groupId,
    feedName: groupName,
    attachments: { og: openGraphData, imagesWithData: images },
  });
  const { og, imagesWithData } = post?.attachments ?? {};
  return {
    ...item,
    username: post?.actor?.data?.name || strings.labels.deletedUser,
    profileImageUrl: post?.actor?.data?.profileImage,
    content: typeof post?.object === 'string' ? post.object : '',
    groupId: post?.feedId ?? '',
    groupName: post?.feedName ?? '',
    images: imagesWithData,
    openGraphData: og && {
      ...og,
      url: og.url ?? '',
      images: og.images?.map(({ image = '' }) => ({ url: image })),
    },
  };
}

/**
 * Converts an item of a member's list to the app's type for posts. The item contains less about the author than a feed does. So the
 * author is omitted if the post is already cached, and the cached author stays.
 */
export function toPost(item: MemberPostItem): FeedActivity {
  const { id, userId, username, profileImageUrl } = item;
  const author = { id: userId, data: { name: username, profileImage: profileImageUrl ?? '' } };
  const post: Partial<FeedActivity> = {
    id,
    object: item.content,
    feedId: item.groupId,
    feedName: item.groupName,
    reaction_counts: {
      ...item.reactionCounts,
      comment: item.numComments || item.reactionCounts.comment || 0,
    },
    own_reactions: getOwnReactions(item),
    is_pinned: item.isPinned ?? false,
    is_pinned_live: item.isPinnedLive ?? false,
    ...(!isCached(id) && { actor: author }),
  };
  return post as FeedActivity; // if a feed has loaded the same post, its cached record contains the other fields
}
