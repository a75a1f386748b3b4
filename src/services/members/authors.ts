import { constants } from '@/resources/constants';
import type {
  ActivityPermissions,
  FeedActivity,
  FeedReaction,
  FeedUser,
  FeedUserData,
} from '@/services/feeds/types';

export type PostOrComment = FeedActivity | FeedReaction;

/** A post, or a comment that reads like one. */
export type FlatRecord = Pick<FeedActivity, 'id'> &
  Partial<Omit<FeedActivity, 'id'>> &
  Partial<Omit<FeedReaction, 'id'>>;

/** An author with what `data` tells of them at the top. Screens about a member are opened with it. */
export type Author = FeedUser & FeedUserData;

export const isComment = (record: PostOrComment): record is FeedReaction => 'activity_id' in record;

/**
 * A comment keeps its content in `data`. That was written by its author's phone, so it never replaces what the service
 * itself says: which comment it is and whose.
 */
export const flattened = (record: PostOrComment): FlatRecord =>
  isComment(record) ? ({ ...record.data, ...record } as FlatRecord) : record;

export function authorOf(record: PostOrComment): Author | undefined {
  const author = isComment(record) ? record.user : record.actor;
  return author && { ...author.data, ...author };
}

/** Not for accounts that were deleted. */
const isThere = (author: Author | undefined): author is Author =>
  Boolean(author?.id) && author?.error !== constants.STREAM_REFERENCE_NOT_FOUND;

/** Nor for those that were switched off. */
export const isActive = (author: Author | undefined): author is Author =>
  isThere(author) && !author.disabled;

/** What may be done about the author: as it was when the post was written, else as it is now. */
export const permissionsOf = (record: PostOrComment): ActivityPermissions | undefined =>
  flattened(record).permissions ?? authorOf(record)?.permissions ?? undefined;
