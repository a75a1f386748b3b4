import type { MemberPostItem } from 'quorvane-mendra-core';
import { strings } from '@/resources/strings';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { wholePost } from '@/services/feeds/wholeRecords';
import { currentRecord, isKnown } from '@/services/posts/posts';
import { member } from '@/services/session/appStore';

/** The buttons under a post that can be on. */
const switched = ['love', 'bookmarkPost'];

/** Only the id of the member's own reaction is told. */
function ownReactions({ id, ownReactionCounts }: MemberPostItem) {
  const known = currentRecord<Partial<FeedActivity>>({ id }).own_reactions;
  const ownOf = (kind: string): FeedReaction[] => {
    const reactionId = ownReactionCounts[kind];
    if (!reactionId) return [];
    const reaction = known?.[kind]?.find((one) => one.id === reactionId);
    const user_id = member().oauthId ?? '';
    return [reaction ?? { id: reactionId, kind, activity_id: id, user_id, created_at: '' }];
  };
  return { ...known, ...Object.fromEntries(switched.map((kind) => [kind, ownOf(kind)])) };
}

/** What the author wrote may be of any kind in the service's answer as well. */
export function wholeItem(item: MemberPostItem): MemberPostItem {
  const { id, userId, username, profileImageUrl, groupId, groupName, images, openGraphData } = item;
  const post = wholePost({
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
 * What a member's list tells of a post, as the rest of the app knows posts. It tells less of the author than feeds do, so
 * that is left out where the post is known already.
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
    own_reactions: ownReactions(item),
    is_pinned: item.isPinned ?? false,
    is_pinned_live: item.isPinnedLive ?? false,
    ...(!isKnown(id) && { actor: author }),
  };
  return post as FeedActivity; // feeds add the rest
}
