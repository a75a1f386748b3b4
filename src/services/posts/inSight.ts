import type { FeedActivity, FeedItem } from '@/services/feeds/types';
import { withoutActors } from '@/services/feeds/withoutActors';
import { isBlocked, isOutOfSight } from '@/services/members/isBlocked';
import { appStore, member } from '@/services/session/appStore';
import { countGone, isGone, onPostsChanged } from './posts';

/** What a notification is about: a comment, or the post itself. */
const isAboutGone = ({ object, reaction }: Partial<FeedActivity>): boolean =>
  isGone(reaction?.id) || (typeof object === 'object' && isGone(object.id));

/** The rows without what is deleted, and without what members did who are blocked or hidden. */
export const inSight = <Item extends FeedItem>(items: readonly Item[]): Item[] =>
  withoutActors(items, (memberId, item) => {
    const isNews = 'reaction' in item;
    return (
      isGone(item.id) ||
      isAboutGone(item) ||
      // Who is hidden may still answer: only their posts are out of sight.
      (isNews ? isBlocked(memberId) : isOutOfSight(memberId))
    );
  });

const decisive = () => {
  const { blockedUserIds, blockedByUserIds, hiddenUserIds } = member();
  return [blockedUserIds, blockedByUserIds, hiddenUserIds, countGone()];
};

/** Tells when `inSight` may leave something else, until the function it gives back is called. */
export function onSightChanged(listener: () => void): () => void {
  let former = decisive();
  const check = () => {
    const now = decisive();
    if (now.every((value, place) => value === former[place])) return;
    former = now;
    listener();
  };
  const ends = [onPostsChanged(check), appStore().subscribe(check)];
  return () => {
    for (const end of ends) end();
  };
}
