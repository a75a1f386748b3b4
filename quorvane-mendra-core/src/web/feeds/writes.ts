import type { UserRole } from '../../model';
import { getWebStore } from '../../platform/webStore';
import { requireStreamClient } from '../../stream/requests';
import {
  Reaction,
  StreamFeeds,
  StreamVerb,
  type FeedActivity,
  type FeedAttachments,
  type FeedReaction,
} from '../../stream';
import { getHeightAndWidthFromDataUrl, toUuid } from '../../utils';
import { convertRoleToStreamPermissionObject } from './converters';

/** Member mentioned in a text. */
export interface Mention {
  userId: string;
  username: string;
}

/** Post, comment or reply that a member reacts to. */
export interface ReactionTarget {
  targetId: string;
  targetUserId?: string;
}

interface StoredImage {
  url: string;
  width: number;
  height: number;
}

interface Attachments {
  /** Without a photo, an empty object instead of an empty list: other apps that display the posts rely on that. */
  imagesWithData: StoredImage[] | Record<string, never>;
  images: string[];
  og?: FeedAttachments['og'];
}

const toMentionedUser = ({ userId, username }: Mention) => ({
  id: userId,
  name: username,
  data: { name: username },
});

/** Returns the name of an error for the log. The SDK's errors also contain the request, with the member's text. */
const getErrorName = (error: unknown): string => (error instanceof Error ? error.name : 'Error');

/** The service doesn't accept empty texts. */
const orBlank = (text: string) => text || ' ';

/** Returns the absolute URL of an image on a web page, which may use relative URLs. */
const toAbsoluteUrl = (imageUrl: string, pageUrl: string): string => {
  if (/^https?:/i.test(imageUrl)) return imageUrl;
  try {
    return new URL(imageUrl, pageUrl).href;
  } catch {
    return imageUrl;
  }
};

async function loadPreview(link: string): Promise<FeedAttachments['og']> {
  const client = await requireStreamClient();
  const preview = (await client.og(link)) as FeedAttachments['og'];
  return preview?.images
    ? {
        ...preview,
        images: preview.images.map((entry) =>
          entry.image ? { ...entry, image: toAbsoluteUrl(entry.image, link) } : entry,
        ),
      }
    : preview;
}

/** Uploaded images that load more slowly than this are treated as failed uploads. */
const IMAGE_TIMEOUT_MS = 10_000;

async function loadImageSize(url: string): Promise<StoredImage> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The picture took too long')), IMAGE_TIMEOUT_MS);
  });
  try {
    return { url, ...(await Promise.race([getHeightAndWidthFromDataUrl(url), timeout])) };
  } finally {
    clearTimeout(timer);
  }
}

/**
 * Uploads the photo, and loads a preview of the first link in the text. If there is a preview, the returned text doesn't
 * contain the link. Returns undefined if the upload fails.
 */
export async function processAttachmentsForStream(
  text: string,
  photo?: unknown,
): Promise<{ attachments: Attachments; text: string } | undefined> {
  const attachments: Attachments = { imagesWithData: {}, images: [] };
  let remainingText = text;
  const [link] = /https?:\/\/\S+/i.exec(text) ?? [];
  if (link) {
    try {
      const og = await loadPreview(link);
      if (og?.url) {
        attachments.og = og;
        remainingText = text.replace(link, '');
      }
    } catch (error) {
      console.log('StreamError getting OpenGraph data', getErrorName(error));
    }
  }
  if (photo) {
    try {
      const client = await requireStreamClient();
      const { file } = await client.images.upload(photo as File);
      if (file) {
        attachments.imagesWithData = [await loadImageSize(file)];
        attachments.images = [file];
      }
    } catch (error) {
      console.log('The photo could not be stored', getErrorName(error));
      return undefined;
    }
  }
  return { attachments, text: remainingText };
}

async function prepareAttachments(text: string, photo?: unknown) {
  const prepared = await processAttachmentsForStream(text, photo);
  if (!prepared) throw new Error('The photo could not be stored');
  return prepared;
}

/** Adds a post to the member's own feed, which forwards it to the group and to the mentioned members. */
export async function createStreamActivity(
  text: string,
  photo: unknown,
  mentions: readonly Mention[] = [],
  groupId: string,
  groupName: string,
  role: UserRole,
): Promise<FeedActivity> {
  const client = await requireStreamClient();
  const { attachments, text: object } = await prepareAttachments(text, photo);
  const activity = {
    time: new Date().toISOString(),
    actor: client.currentUser?.ref(),
    verb: StreamVerb.POST,
    object: orBlank(object),
    feedId: groupId,
    feedName: groupName,
    mentionedUsers: mentions.map(toMentionedUser),
    to: [
      `${StreamFeeds.STREAM_GROUP}:${groupId}`,
      ...mentions.map(({ userId }) => `${StreamFeeds.NOTIFICATION}:${userId}`),
    ],
    foreign_id: toUuid(crypto.getRandomValues(new Uint8Array(16))),
    is_own_post: true,
    is_pinned: false,
    is_pinned_live: false,
    permissions: convertRoleToStreamPermissionObject(role),
    level: 0,
    attachments,
  };
  const response: unknown = await client
    .feed(StreamFeeds.STREAM_USER_FEED_PRIVATE)
    .addActivity(activity as never);
  return response as FeedActivity;
}

/** Uploads the photo of a comment or reply, and returns the data to store. */
export async function convertThreadReply(
  text: string,
  photo: unknown,
  mentions: readonly Mention[] = [],
  groupId: string,
  groupName: string,
  level: number,
  role: UserRole,
) {
  const { attachments, text: object } = await prepareAttachments(text, photo);
  const now = new Date().toISOString();
  return {
    time: now,
    timestamp: now,
    verb: StreamVerb.COMMENT,
    object: orBlank(object),
    feedId: groupId,
    feedName: groupName,
    is_pinned: false,
    is_pinned_live: false,
    mentionedUsers: mentions.map(toMentionedUser),
    permissions: convertRoleToStreamPermissionObject(role),
    level,
    attachments,
  };
}

/** Creates a comment on a post. For replies to a comment, see `createStreamThreadSecondLevelReply`. */
export async function createStreamThreadReply(
  text: string,
  photo: unknown,
  mentions: readonly Mention[],
  groupId: string,
  groupName: string,
  level: number,
  postId: string,
  targetFeeds: string[],
  role: UserRole,
): Promise<FeedReaction> {
  const data = await convertThreadReply(text, photo, mentions, groupId, groupName, level, role);
  const { reactions } = await requireStreamClient();
  const response: unknown = await reactions.add(Reaction.COMMENT, postId, data as never, {
    targetFeeds,
  });
  return response as FeedReaction;
}

const ALL_REACTIONS_FEED = `${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${StreamFeeds.ALL_REACTIONS_FEED_ID}`;

/**
 * Creates a reply to a comment. Then adds a reaction to the post as well, because posts count their replies by these
 * reactions. If only the second request fails, the reply still exists.
 */
export async function createStreamThreadSecondLevelReply(
  text: string,
  photo: unknown,
  mentions: readonly Mention[],
  groupId: string,
  groupName: string,
  level: number,
  commentId: string,
  targetFeeds: string[],
  role: UserRole,
  postId: string,
): Promise<FeedReaction> {
  const data = await convertThreadReply(text, photo, mentions, groupId, groupName, level, role);
  const { reactions } = await requireStreamClient();
  const response: unknown = await reactions.addChild(Reaction.COMMENT, commentId, data as never, {
    targetFeeds,
  });
  try {
    await reactions.add(StreamFeeds.STREAM_REACTION_COMMENT_LEVEL_2, postId, data as never, {
      targetFeeds: [ALL_REACTIONS_FEED],
    });
  } catch (error) {
    console.error('A reply is not counted on its post', getErrorName(error));
  }
  return response as FeedReaction;
}

/**
 * Adds an emoji reaction or a bookmark. `level` is 1 for posts, 2 for comments and 3 for replies. Notifies the author
 * of the target, except about bookmarks and about their own reactions.
 */
export async function sendReactionToStream(
  kind: string,
  { targetId, targetUserId }: ReactionTarget,
  level: number,
): Promise<FeedReaction> {
  const memberId = getWebStore()?.getCurrentState().userState?.userId;
  const targetFeeds = [`${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${targetId}`, ALL_REACTIONS_FEED];
  if (targetUserId && targetUserId !== memberId && !kind.includes(Reaction.BOOKMARK)) {
    targetFeeds.push(`${StreamFeeds.NOTIFICATION}:${targetUserId}`);
  }
  const { reactions } = await requireStreamClient();
  const data = { level } as never;
  const response: unknown =
    level === 1
      ? await reactions.add(kind, targetId, data, { targetFeeds })
      : await reactions.addChild(kind, targetId, data, { targetFeeds });
  return response as FeedReaction;
}

export async function removeReactionFromStream(reactionId: string): Promise<unknown> {
  const { reactions } = await requireStreamClient();
  return reactions.delete(reactionId);
}
