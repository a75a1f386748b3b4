import { seed } from '../../seed';
import { articleCarousels } from '../store/articles';
import { idsIn } from '../store/contents';
import type { Data, FeedsState } from '../store/state';
import { cards } from './homeCards';

const carousels = articleCarousels(seed);

const perRound = 18;

/** After how many posts of each round of posts something else stands. */
const slots: Record<number, 'members' | 'articles' | 'card' | 'ad_300x50' | 'ad_300x250'> = {
  3: 'members',
  6: 'ad_300x50',
  9: 'articles',
  13: 'card',
  17: 'ad_300x250',
};

/** Half a day of age weighs as much as ten times the attention. It changes nobody's place as time goes by. */
function heat(state: FeedsState, id: string): number {
  const attention = Object.entries(state.reactionsOn[id] ?? {})
    .filter(([kind]) => !kind.startsWith('bookmark'))
    .reduce((sum, [, ids]) => sum + ids.length, 0);
  const time = state.activities[id]?.time ?? '';
  return Date.parse(`${time.slice(0, 23)}Z`) / 43_200_000 + Math.log10(1 + attention);
}

export function byPopularity(state: FeedsState, ids: string[]): string[] {
  const heats = new Map(ids.map((id) => [id, heat(state, id)]));
  return ids.toSorted((a, b) => (heats.get(b) ?? 0) - (heats.get(a) ?? 0));
}

/** The whole home timeline of a member: ids of posts, and the records that stand between them. */
export function homeTimeline(
  state: FeedsState,
  userId: string,
  sort: string | undefined,
  isShown: (id: string) => boolean,
): (string | Data)[] {
  const newest = idsIn(state, `timeline:${userId}`).filter(isShown);
  const sorted = sort === 'popular' ? byPopularity(state, newest) : newest;
  const isLive = (id: string) => state.activities[id]?.is_pinned_live === true;
  const posts = [...sorted.filter(isLive), ...sorted.filter((id) => !isLive(id))];

  return posts.flatMap((post, index): (string | Data)[] => {
    const slot = slots[(index + 1) % perRound];
    const round = Math.floor(index / perRound);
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
