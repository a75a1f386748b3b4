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

interface Picture {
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
  videos?: Maybe<Picture[]>;
}

// Members write posts, comments and their own record with their own token, so anything may stand in any field.

export const textOf = (value: unknown): string | undefined =>
  typeof value === 'string' ? value : undefined;

const isRecord = (value: unknown): boolean => typeof value === 'object' && value !== null;

/** Posts without a photo hold an empty record in place of the list. */
const recordsIn = <Item>(list: unknown): Item[] =>
  Array.isArray(list) ? (list as Item[]).filter(isRecord) : [];

export const getImageData = (images: unknown): FeedImage[] =>
  recordsIn<Picture>(images).map(({ url, image, width, height }) => ({
    url: textOf(url) || textOf(image),
    width,
    height,
  }));

export const getVideoData = (videos: Maybe<Picture[]>): OpenGraphVideo[] =>
  recordsIn<Picture>(videos).map(({ url, width, height }) => ({ url: textOf(url), width, height }));

export const getOpenGraphData = (preview: Maybe<LinkPreview>): FeedOpenGraphData | null =>
  preview && isRecord(preview)
    ? {
        description: textOf(preview.description),
        duration: preview.duration,
        images: getImageData(preview.images),
        originalUrl: textOf(preview.original_url),
        siteName: textOf(preview.site_name),
        title: textOf(preview.title),
        type: textOf(preview.type),
        url: textOf(preview.url),
        videos: getVideoData(preview.videos),
      }
    : null;

export const getMentions = (
  mentioned: Maybe<readonly FeedMention[]>,
  areAnonymous = false,
): StreamMention[] =>
  recordsIn<FeedMention>(mentioned).map(({ id, name, data }) => ({
    userId: id,
    username: areAnonymous ? ANONYMOUS_USERNAME : textOf(name) || textOf(data?.name),
  }));

type Counts = Readonly<Record<string, number | undefined>>;

/** The export of the feeds writes them as a dictionary in single quotes. */
const countsIn = (text: string): Counts =>
  text === 'None' ? {} : (JSON.parse(text.replaceAll("'", '"')) as Counts);

export function getReactionCounts(counts: Maybe<Counts | string>): FeedReactionCounts {
  const { love, strong, smile } = (typeof counts === 'string' ? countsIn(counts) : counts) ?? {};
  return { love: love || 0, strong: strong || 0, smile: smile || 0 };
}

export const getOwnReactionCounts = (own: Maybe<ReactionsByKind>): FeedOwnReactions =>
  Object.fromEntries(
    ownReactionKinds.map((kind) => [kind, own?.[kind]?.[0]?.id ?? null]),
  ) as FeedOwnReactions;

/** Who loved it, each member once. */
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
    username: textOf(data?.name),
    profileImageUrl: data?.profileImage,
    ...getBadgeInfo(data?.permissions?.role),
  }));
}

/** The address alone, or a record that holds it. */
export function pictureOf(user: Maybe<FeedUser>): string | undefined {
  const picture = user?.data?.profileImage as Maybe<string | { url?: string }>;
  return textOf(typeof picture === 'object' ? picture?.url : picture);
}
