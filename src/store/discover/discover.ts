import { convertDiscoverArticleData } from '@/lib/discoverItems';
import { createReducer } from '../createReducer';
import type { DiscoverState } from './types';

const initialState: DiscoverState = {
  newsfeed: [],
  categoryNewsfeed: [],
  categoryList: [],
  podcasts: { nowPlaying: '', played: {}, articles: [] },
};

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
    newsfeed: state.newsfeed.map((section) => ({
      ...section,
      articles: section.articles.map((article) =>
        article.link === data.link ? { ...article, currentTime: data.currentTime } : article,
      ),
    })),
    podcasts: {
      ...state.podcasts,
      played: data.link ? { ...state.podcasts.played, [data.link]: data } : state.podcasts.played,
      nowPlaying: data,
    },
  }),
});
