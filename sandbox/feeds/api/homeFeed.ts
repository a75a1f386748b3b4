import { seed } from '../../seed';
import { articleCarousels } from '../store/articles';
import { idsIn } from '../store/contents';
import type { JsonObject, FeedsState } from '../store/state';
import { cards } from './homeCards';

const carousels = articleCarousels(seed);

/** After this number of posts, the pattern of inserted items repeats. */
const postsPerRound = 18;

/** Items inserted between the posts, by the number of the post that they follow. */
const slots: Record<number, 'members' | 'articles' | 'card' | 'ad_300x50' | 'ad_300x250'> = {
  3: 'members',
  6: 'ad_300x50',
  9: 'articles',
  13: 'card',
  17: 'ad_300x250',
};

/**
 * Popularity of a post: being half a day newer counts as much as having ten times the reactions. It doesn't depend on the
 * current time, so the order is stable between pages.
 */
function getPopularity(state: FeedsState, id: string): number {
  const reactionCount = Object.entries(state.reactionsOn[id] ?? {})
    .filter(([kind]) => !kind.startsWith('bookmark'))
    .reduce((sum, [, ids]) => sum + ids.length, 0);
  const time = state.activities[id]?.time ?? '';
  return Date.parse(`${time.slice(0, 23)}Z`) / 43_200_000 + Math.log10(1 + reactionCount);
}

export function sortByPopularity(state: FeedsState, ids: string[]): string[] {
  const popularities = new Map(ids.map((id) => [id, getPopularity(state, id)]));
  return ids.toSorted((a, b) => (popularities.get(b) ?? 0) - (popularities.get(a) ?? 0));
}

/**
 * Returns the whole home timeline of a member: ids of posts, and records of the items between them. Posts that are pinned as
 * live come first.
 */
export function homeTimeline(
  state: FeedsState,
  userId: string,
  sort: string | undefined,
  isShown: (id: string) => boolean,
): (string | JsonObject)[] {
  const newest = idsIn(state, `timeline:${userId}`).filter(isShown);
  const sorted = sort === 'popular' ? sortByPopularity(state, newest) : newest;
  const isLive = (id: string) => state.activities[id]?.is_pinned_live === true;
  const posts = [...sorted.filter(isLive), ...sorted.filter((id) => !isLive(id))];

  return posts.flatMap((post, index): (string | JsonObject)[] => {
    const slot = slots[(index + 1) % postsPerRound];
    const round = Math.floor(index / postsPerRound);
    const id = `${slot}-${round}`;
    switch (slot) {
      case undefined:
        return [post];
      case 'members':
        return [post, { id, type: 'recommended_members_carousel' }];
      case 'articles': {
        const carousel = carousels[round % carousels.length];
        return carousel ? [post, { ...carousel, id, type: 'discover_content_carousel' }] : [post];
      }
      case 'card': {
        const card = cards[round % cards.length];
        return card ? [post, { ...card, id, type: 'card' }] : [post];
      }
      default:
        return [post, { id, type: slot }];
    }
  });
}
