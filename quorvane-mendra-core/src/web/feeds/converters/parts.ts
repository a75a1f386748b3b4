import type { FeedMention, FeedReaction, FeedUser, ReactionsByKind } from '../../../stream';
import { getBadgeInfo } from './badges';
import { isBlocked } from './blocked';
import {
  ownReactionKinds,
  type BlockStatus,
  type FeedImage,
  type FeedLoveUser,
  type FeedOpenGraphData,
  type FeedOwnReactions,
  type FeedReactionCounts,
  type OpenGraphVideo,
  type StreamMention,
} from './records';
import { ANONYMOUS_USERNAME } from './roleHandles';

type Maybe<T> = T | null | undefined;

interface ImageRecord {
  url?: string;
  image?: string;
  width?: number;
  height?: number;
}

interface LinkPreview {
  description?: string;
  duration?: unknown;
  images?: unknown;
  original_url?: string;
  site_name?: string;
  title?: string;
  type?: string;
  url?: string;
  videos?: Maybe<ImageRecord[]>;
}

// Members write posts, comments and their own user record directly to the service, so any field can have any value.

export const asString = (value: unknown): string | undefined =>
  typeof value === 'string' ? value : undefined;

const isRecord = (value: unknown): boolean => typeof value === 'object' && value !== null;

/** Returns the records of a list. Posts without a photo have an empty object in place of the list. */
const getRecords = <Item>(list: unknown): Item[] =>
  Array.isArray(list) ? (list as Item[]).filter(isRecord) : [];

export const getImageData = (images: unknown): FeedImage[] =>
  getRecords<ImageRecord>(images).map(({ url, image, width, height }) => ({
    url: asString(url) || asString(image),
    width,
    height,
  }));

export const getVideoData = (videos: Maybe<ImageRecord[]>): OpenGraphVideo[] =>
  getRecords<ImageRecord>(videos).map(({ url, width, height }) => ({
    url: asString(url),
    width,
    height,
  }));

export const getOpenGraphData = (preview: Maybe<LinkPreview>): FeedOpenGraphData | null =>
  preview && isRecord(preview)
    ? {
        description: asString(preview.description),
        duration: preview.duration,
        images: getImageData(preview.images),
        originalUrl: asString(preview.original_url),
        siteName: asString(preview.site_name),
        title: asString(preview.title),
        type: asString(preview.type),
        url: asString(preview.url),
        videos: getVideoData(preview.videos),
      }
    : null;

export const getMentions = (
  mentioned: Maybe<readonly FeedMention[]>,
  areAnonymous = false,
): StreamMention[] =>
  getRecords<FeedMention>(mentioned).map(({ id, name, data }) => ({
    userId: id,
    username: areAnonymous ? ANONYMOUS_USERNAME : asString(name) || asString(data?.name),
  }));

type Counts = Readonly<Record<string, number | undefined>>;

/** Parses counts that are a string in Python's notation, such as "{'love': 2}" or "None". */
const parseCounts = (text: string): Counts =>
  text === 'None' ? {} : (JSON.parse(text.replaceAll("'", '"')) as Counts);

export function getReactionCounts(counts: Maybe<Counts | string>): FeedReactionCounts {
  const { love, strong, smile } = (typeof counts === 'string' ? parseCounts(counts) : counts) ?? {};
  return { love: love || 0, strong: strong || 0, smile: smile || 0 };
}

export const getOwnReactionCounts = (ownReactions: Maybe<ReactionsByKind>): FeedOwnReactions =>
  Object.fromEntries(
    ownReactionKinds.map((kind) => [kind, ownReactions?.[kind]?.[0]?.id ?? null]),
  ) as FeedOwnReactions;

/** Returns the members who reacted with "love", each one once. Omits deleted and blocked members. */
export function getLoveUsers(
  loves: Maybe<readonly Pick<FeedReaction, 'user'>[]>,
  blockStatus?: BlockStatus,
): FeedLoveUser[] | null {
  if (!loves?.length) return null;
  const users = new Map<string, FeedUser>();
  for (const { user } of loves) {
    const isShown = user?.id && !user.error && !isBlocked(user.id, blockStatus);
    if (isShown && !users.has(user.id)) users.set(user.id, user);
  }
  return [...users.values()].map(({ id, data }) => ({
    userId: id,
    username: asString(data?.name),
    profileImageUrl: data?.profileImage,
    ...getBadgeInfo(data?.permissions?.role),
  }));
}

/** Returns the URL of a user's profile image, which is stored as a string or as a record. */
export function getProfileImageUrl(user: Maybe<FeedUser>): string | undefined {
  const profileImage = user?.data?.profileImage as Maybe<string | { url?: string }>;
  return asString(typeof profileImage === 'object' ? profileImage?.url : profileImage);
}
