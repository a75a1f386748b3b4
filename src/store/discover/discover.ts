/*
 * Holds the news feed, the category lists and the podcasts of the discover area. Fetched articles
 * are converted together with `state.podcasts`, so that positions saved earlier find their way
 * into freshly loaded items. Saving a position updates matching news articles in place and records
 * the podcast under its link.
 */
import { convertDiscoverArticleData, type DiscoverItem } from '@/lib/discoverItems';
import { createReducer } from '../createReducer';
import type { DiscoverSection, DiscoverState } from './types';

const initialState: DiscoverState = {
  newsfeed: [],
  categoryNewsfeed: [],
  categoryList: [],
  podcasts: { nowPlaying: '', played: {}, articles: [] },
};

/** Updates the matching items. All others keep their identity, so that their memoized rows don't re-render. */
const updateWhere = <Item>(
  items: Item[],
  shouldUpdate: (item: Item) => boolean,
  update: (item: Item) => Item,
): Item[] =>
  items.some(shouldUpdate)
    ? items.map((item) => (shouldUpdate(item) ? update(item) : item))
    : items;

const hasSameLink =
  ({ link }: DiscoverItem) =>
  (item: DiscoverItem): boolean =>
    item.link === link;
/**
 * Picks the sections to rebuild. For link "c" in sections [a] and [b, c], only the second one is
 * copied, and in it only "c".
 */
const includesPodcast =
  (podcast: DiscoverItem) =>
  ({ articles }: DiscoverSection): boolean =>
    articles.some(hasSameLink(podcast));

export const discover = createReducer(initialState, {
  SET_DISCOVER_NEWSFEED: (state, { data, user }) => ({
    ...state,
    newsfeed: data.map((section) => ({
      ...section,
      articles: convertDiscoverArticleData(section.articles ?? [], state.podcasts, user),
    })),
  }),
  // Podcasts arrive as a single section, so only the first is read. Without one, the list becomes
  // empty.
  SET_PODCASTS: (state, { data, user }) => ({
    ...state,
    podcasts: {
      ...state.podcasts,
      articles: convertDiscoverArticleData(data[0]?.articles ?? [], state.podcasts, user),
    },
  }),
  SET_DISCOVER_CATEGORY_NEWSFEED: (state, { data }) => ({ ...state, categoryNewsfeed: data }),
  SET_DISCOVER_CATEGORY_LIST: (state, { data }) => ({ ...state, categoryList: data }),
  // Leaves `podcasts.articles` as it is: the position reaches that list through `played` at the
  // next SET_PODCASTS. A podcast without a link can't be a key, so it only becomes `nowPlaying`.
  UPDATE_PODCAST_PLAYBACK_INFO: (state, { data }) => ({
    ...state,
    newsfeed: updateWhere(state.newsfeed, includesPodcast(data), (section) => ({
      ...section,
      articles: updateWhere(section.articles, hasSameLink(data), (article) => ({
        ...article,
        currentTime: data.currentTime,
      })),
    })),
    podcasts: {
      ...state.podcasts,
      played: data.link ? { ...state.podcasts.played, [data.link]: data } : state.podcasts.played,
      nowPlaying: data,
    },
  }),
});
