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

/** Posts without a photo hold an empty record in place of the list. */
export const getImageData = (images: unknown): FeedImage[] =>
  Array.isArray(images)
    ? (images as Picture[]).map(({ url, image, width, height }) => ({
        url: url || image,
        width,
        height,
      }))
    : [];

export const getVideoData = (videos: Maybe<Picture[]>): OpenGraphVideo[] =>
  (videos ?? []).map(({ url, width, height }) => ({ url, width, height }));

export const getOpenGraphData = (preview: Maybe<LinkPreview>): FeedOpenGraphData | null =>
  preview
    ? {
        description: preview.description,
        duration: preview.duration,
        images: getImageData(preview.images),
        originalUrl: preview.original_url,
        siteName: preview.site_name,
        title: preview.title,
        type: preview.type,
        url: preview.url,
        videos: getVideoData(preview.videos),
      }
    : null;

export const getMentions = (
  mentioned: Maybe<readonly FeedMention[]>,
  areAnonymous = false,
): StreamMention[] =>
  (mentioned ?? []).map(({ id, name, data }) => ({
    userId: id,
    username: areAnonymous ? ANONYMOUS_USERNAME : name || data?.name,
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
    username: data?.name,
    profileImageUrl: data?.profileImage,
    ...getBadgeInfo(data?.permissions?.role),
  }));
}

/** The address alone, or a record that holds it. */
export function pictureOf(user: Maybe<FeedUser>): string | undefined {
  const picture = user?.data?.profileImage as Maybe<string | { url?: string }>;
  return (typeof picture === 'object' ? picture?.url : picture) ?? undefined;
}
