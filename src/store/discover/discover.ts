import { convertDiscoverArticleData, type DiscoverItem } from '@/lib/discoverItems';
import { createReducer } from '../createReducer';
import type { DiscoverSection, DiscoverState } from './types';

const initialState: DiscoverState = {
  newsfeed: [],
  categoryNewsfeed: [],
  categoryList: [],
  podcasts: { nowPlaying: '', played: {}, articles: [] },
};

/** All that isn't changed stays the same record, so that nothing is drawn again for it. */
const changeWhere = <Item>(
  items: Item[],
  isMeant: (item: Item) => boolean,
  change: (item: Item) => Item,
): Item[] =>
  items.some(isMeant) ? items.map((item) => (isMeant(item) ? change(item) : item)) : items;

const isSame =
  ({ link }: DiscoverItem) =>
  (item: DiscoverItem): boolean =>
    item.link === link;
const holds =
  (podcast: DiscoverItem) =>
  ({ articles }: DiscoverSection): boolean =>
    articles.some(isSame(podcast));

export const discover = createReducer(initialState, {
  SET_DISCOVER_NEWSFEED: (state, { data, user }) => ({
    ...state,
    newsfeed: data.map((section) => ({
      ...section,
      articles: convertDiscoverArticleData(section.articles ?? [], state.podcasts, user),
    })),
  }),
  SET_PODCASTS: (state, { data, user }) => ({
    ...state,
    podcasts: {
      ...state.podcasts,
      articles: convertDiscoverArticleData(data[0]?.articles ?? [], state.podcasts, user),
    },
  }),
  SET_DISCOVER_CATEGORY_NEWSFEED: (state, { data }) => ({ ...state, categoryNewsfeed: data }),
  SET_DISCOVER_CATEGORY_LIST: (state, { data }) => ({ ...state, categoryList: data }),
  UPDATE_PODCAST_PLAYBACK_INFO: (state, { data }) => ({
    ...state,
    newsfeed: changeWhere(state.newsfeed, holds(data), (section) => ({
      ...section,
      articles: changeWhere(section.articles, isSame(data), (article) => ({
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
