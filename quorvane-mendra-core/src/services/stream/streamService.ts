import type { Image } from '../../model';
import { coreDelete, corePost, type ListAnswer, type PagingParameter } from '../../request';
import type { StreamPinType } from '../../stream/constants';

export async function deleteStreamActivity(
  ownerId: string,
  activityId: string,
  appName?: string,
): Promise<unknown> {
  return coreDelete('/stream/activity', { activityId, ownerId }, appName);
}

export async function deleteStreamReaction(reactionId: string): Promise<unknown> {
  return coreDelete('/stream/reaction', { reactionId });
}

/** Post or comment after an edit. The edit requests return null instead if nothing was edited. */
export interface EditedRecord {
  id: string;
  [field: string]: unknown;
}

export async function editStreamComment(
  reactionId: string,
  comment: string,
  appName: string,
): Promise<EditedRecord | null> {
  return corePost('/shared/editStreamComment', { reactionId, comment }, appName);
}

/** `object` in the response is the new text. */
export async function editStreamActivityText(
  activityId: string,
  text: string,
  appName: string,
): Promise<(EditedRecord & { object: string }) | null> {
  return corePost('/shared/editStreamActivityText', { activityId, text }, appName);
}

export async function pinStreamActivity(
  groupId: string,
  activityId: string,
  pinType: StreamPinType,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/pinStreamActivity', { groupId, activityId, pinType }, appName);
}

export async function unpinStreamActivity(
  groupId: string,
  activityId: string,
  pinType: StreamPinType,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/unpinStreamActivity', { groupId, activityId, pinType }, appName);
}

/** The tag `TAGGED_FOR_EMAIL_DIGEST` adds a post to the e-mail digest. */
export async function tagStreamActivity(
  activityId: string,
  tagName: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/tagStreamActivity', { activityId, tagName }, appName);
}

export async function untagStreamActivity(
  activityId: string,
  tagName: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/untagStreamActivity', { activityId, tagName }, appName);
}

export async function getPostCountForUser(userId: string): Promise<{ count: number }> {
  return corePost('/stream/getPostCountForUser', { userId });
}

export interface MemberPostItem {
  id: string;
  userId: string;
  groupId: string;
  groupName: string;
  /** The text. */
  content: string;
  /** For display. */
  formattedTimestamp: string;
  profileImageUrl?: string | null;
  username: string;
  numComments: number;
  /** By reaction kind. */
  reactionCounts: Record<string, number>;
  /** By reaction kind: the id of the signed-in member's own reaction. Not a count, in spite of the name. */
  ownReactionCounts: Record<string, string | null>;
  images?: Pick<Image, 'url'>[];
  openGraphData?: {
    url: string;
    title?: string;
    description?: string;
    images?: Pick<Image, 'url'>[];
  } | null;
  isPinned?: boolean;
  isPinnedLive?: boolean;
}

export async function getPostsForUser(
  userId: string,
  paging: PagingParameter,
): Promise<ListAnswer<MemberPostItem>> {
  return corePost('/stream/getPostsForUser', { userId, paging });
}

/**
 * Also works for deleted activities. For a post, `post` is its own id. For a comment or reaction, `post` is the id of the
 * post that it belongs to.
 */
export async function getStreamPostDetails(
  activityId: string,
): Promise<{ verb: string; post: string }> {
  return corePost('/stream/getStreamPostDetails', { activityId });
}
