import type { UserRole } from '../../model';
import { getWebStore } from '../../platform/webStore';
import { connected } from '../../stream/requests';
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

/** Somebody named in a text. */
export interface Mention {
  userId: string;
  username: string;
}

/** What a member reacts to. */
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
  /** An empty record, not an empty list, without a photo: programs that read it rely on that. */
  imagesWithData: StoredImage[] | Record<string, never>;
  images: string[];
  og?: FeedAttachments['og'];
}

const toMentionedUser = ({ userId, username }: Mention) => ({
  id: userId,
  name: username,
  data: { name: username },
});

/** The kit's errors carry the whole request, with what the member wrote. */
const kindOf = (error: unknown): string => (error instanceof Error ? error.name : 'Error');

/** The service wants a text. */
const orBlank = (text: string) => text || ' ';

/** Pages name their pictures by any kind of address. */
const absolute = (image: string, page: string): string => {
  if (/^https?:/i.test(image)) return image;
  try {
    return new URL(image, page).href;
  } catch {
    return image;
  }
};

async function previewOf(link: string): Promise<FeedAttachments['og']> {
  const client = await connected();
  const preview = (await client.og(link)) as FeedAttachments['og'];
  return preview?.images
    ? {
        ...preview,
        images: preview.images.map((entry) =>
          entry.image ? { ...entry, image: absolute(entry.image, link) } : entry,
        ),
      }
    : preview;
}

/** A picture that doesn't load in this time isn't measured. */
const MEASURING_LIMIT = 10_000;

async function measured(url: string): Promise<StoredImage> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The picture took too long')), MEASURING_LIMIT);
  });
  try {
    return { url, ...(await Promise.race([getHeightAndWidthFromDataUrl(url), late])) };
  } finally {
    clearTimeout(timer);
  }
}

/**
 * The photo and the preview of the first link in a text, and the text without that link. Nothing when the photo can't be
 * stored.
 */
export async function processAttachmentsForStream(
  text: string,
  photo?: unknown,
): Promise<{ attachments: Attachments; text: string } | undefined> {
  const attachments: Attachments = { imagesWithData: {}, images: [] };
  let remaining = text;
  const [link] = /https?:\/\/\S+/i.exec(text) ?? [];
  if (link) {
    try {
      const og = await previewOf(link);
      if (og?.url) {
        attachments.og = og;
        remaining = text.replace(link, '');
      }
    } catch (error) {
      console.log('StreamError getting OpenGraph data', kindOf(error));
    }
  }
  if (photo) {
    try {
      const client = await connected();
      const { file } = await client.images.upload(photo as File);
      if (file) {
        attachments.imagesWithData = [await measured(file)];
        attachments.images = [file];
      }
    } catch (error) {
      console.log('The photo could not be stored', kindOf(error));
      return undefined;
    }
  }
  return { attachments, text: remaining };
}

async function attachmentsOf(text: string, photo?: unknown) {
  const prepared = await processAttachmentsForStream(text, photo);
  if (!prepared) throw new Error('The photo could not be stored');
  return prepared;
}

/** Adds a post to the member's own feed, from where it reaches the group and who is mentioned. */
export async function createStreamActivity(
  text: string,
  photo: unknown,
  mentions: readonly Mention[] = [],
  groupId: string,
  groupName: string,
  role: UserRole,
): Promise<FeedActivity> {
  const client = await connected();
  const { attachments, text: object } = await attachmentsOf(text, photo);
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
  const stored: unknown = await client
    .feed(StreamFeeds.STREAM_USER_FEED_PRIVATE)
    .addActivity(activity as never);
  return stored as FeedActivity;
}

/** What a comment or reply is stored with. */
export async function convertThreadReply(
  text: string,
  photo: unknown,
  mentions: readonly Mention[] = [],
  groupId: string,
  groupName: string,
  level: number,
  role: UserRole,
) {
  const { attachments, text: object } = await attachmentsOf(text, photo);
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
  const { reactions } = await connected();
  const stored: unknown = await reactions.add(Reaction.COMMENT, postId, data as never, {
    targetFeeds,
  });
  return stored as FeedReaction;
}

const ALL_REACTIONS = `${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${StreamFeeds.ALL_REACTIONS_FEED_ID}`;

/** A reply also leaves a reaction on the post, which counts it there. Without that one it still stands. */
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
  const { reactions } = await connected();
  const stored: unknown = await reactions.addChild(Reaction.COMMENT, commentId, data as never, {
    targetFeeds,
  });
  try {
    await reactions.add(StreamFeeds.STREAM_REACTION_COMMENT_LEVEL_2, postId, data as never, {
      targetFeeds: [ALL_REACTIONS],
    });
  } catch (error) {
    console.error('A reply is not counted on its post', kindOf(error));
  }
  return stored as FeedReaction;
}

/** Nobody is notified of what they did themselves, nor of bookmarks. */
export async function sendReactionToStream(
  kind: string,
  { targetId, targetUserId }: ReactionTarget,
  level: number,
): Promise<FeedReaction> {
  const memberId = getWebStore()?.getCurrentState().userState?.userId;
  const targetFeeds = [`${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${targetId}`, ALL_REACTIONS];
  if (targetUserId && targetUserId !== memberId && !kind.includes(Reaction.BOOKMARK)) {
    targetFeeds.push(`${StreamFeeds.NOTIFICATION}:${targetUserId}`);
  }
  const { reactions } = await connected();
  const data = { level } as never;
  const stored: unknown =
    level === 1
      ? await reactions.add(kind, targetId, data, { targetFeeds })
      : await reactions.addChild(kind, targetId, data, { targetFeeds });
  return stored as FeedReaction;
}

export async function removeReactionFromStream(reactionId: string): Promise<unknown> {
  const { reactions } = await connected();
  return reactions.delete(reactionId);
}
