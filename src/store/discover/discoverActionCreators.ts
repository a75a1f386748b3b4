/*
 * Creates the actions of the discover slice and the thunks that load its content. The news feed
 * and podcast thunks fetch, then dispatch the sections together with the member's record, which
 * the reducer needs to convert the articles. Categories take another path: their thunk only
 * returns them, and storing them is a separate action.
 */
import {
  convertPodcastToStreamFormat,
  getArticleCategoriesForApp,
  getPodcasts,
  type ArticleCategoryEntry,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import type { DiscoverItem } from '@/lib/discoverItems';
import { NetworkError } from '@/platform/request';
import { withTimeout } from '@/platform/withTimeout';
import type { Action } from '../actionTypes';
import { appName, awaitableAction } from '../creators';
import { withErrorHandling } from '../failures';
import { ports } from '../ports';
import type { Thunk } from '../types';
import type { UserState } from '../user/types';
import type { DiscoverCategory, DiscoverFeedSection, PlayedPodcast } from './types';

/**
 * Thirty seconds, used for the category request only.
 */
const REQUEST_TIMEOUT_MS = 30_000;

/**
 * Dispatching this returns a promise, unlike `setPodcasts`, which is a plain action.
 */
const setDiscoverNewsfeed = (data: DiscoverFeedSection[], user: UserState) =>
  awaitableAction({ type: 'SET_DISCOVER_NEWSFEED', data, user });
const setPodcasts = (data: DiscoverFeedSection[], user: UserState): Action => ({
  type: 'SET_PODCASTS',
  data,
  user,
});

export const discoverActionCreators = {
  setDiscoverNewsfeed,
  setPodcasts,
  /** Stores the items that belong to the category. */
  setDiscoverCategoryfeed: (
    category: string,
    items: (DiscoverItem & { category?: string })[],
  ): Action => ({
    type: 'SET_DISCOVER_CATEGORY_NEWSFEED',
    data: items.filter((item) => item.category?.toLowerCase() === category.toLowerCase()),
  }),
  // Uses the same action as filling the list, so the reducer needs no case of its own for
  // clearing.
  emptyDiscoverCategoryfeed: (): Action => ({ type: 'SET_DISCOVER_CATEGORY_NEWSFEED', data: [] }),
  setDiscoverCategoryList: (data: DiscoverCategory[]): Action => ({
    type: 'SET_DISCOVER_CATEGORY_LIST',
    data,
  }),
  /** Stores the podcast played last, and its playback position. */
  updatePodcastPlaybackInfo: (data: PlayedPodcast): Action => ({
    type: 'UPDATE_PODCAST_PLAYBACK_INFO',
    data,
  }),

  fetchDiscoverNewsfeed: (): Thunk<Promise<void>> => async (dispatch, getState) => {
    const response = await ports.api.post<{ data?: { discoveries?: DiscoverFeedSection[] } }>(
      '/discoveryFeed',
    );
    // Three outcomes: `{}` is reported, `{ data: {} }` is passed over silently, and `{ data: {
    // discoveries: [] } }` empties the feed. The first two keep the stored sections.
    if (!response.data) {
      ports.errorTracker.notify(new Error('Discover feed failed to load'), { response });
    } else if (response.data.discoveries) {
      // The member is read after the response has arrived, so changes made during the request
      // count.
      await dispatch(setDiscoverNewsfeed(response.data.discoveries, getState().user));
    }
  },

  // Has no error handling of its own: if the request rejects, so does the returned promise, and
  // the stored podcasts stay.
  fetchPodcasts: (): Thunk<Promise<void>> => async (dispatch, getState) => {
    const { items } = await getPodcasts(appName());
    const articles = items.map(convertPodcastToStreamFormat);
    // Wrapped in one section, because the reducer takes its articles from the first section.
    dispatch(setPodcasts([{ articles }], getState().user));
  },

  /** Resolves with the categories in the back end's order. Doesn't store them. */
  fetchDiscoverCategoryList: (): Thunk<Promise<ArticleCategoryEntry[] | undefined>> => () =>
    withErrorHandling('getArticleCategoriesForApp', () => {
      // This function uses the global `fetch` instead of our request client: it has no timeout, and rejects with a `TypeError` when
      // offline.
      const categories = getArticleCategoriesForApp(QVConfig.get('coreServiceUrl'), appName());
      // The `catch` comes after `withTimeout`, so it handles whatever the request or the time
      // limit rejects with.
      return withTimeout(categories, REQUEST_TIMEOUT_MS).catch((failure: Error) => {
        // Converted here, inside `withErrorHandling`, so that its log entry and `handleError`
        // already get the network error.
        throw failure.name === 'TypeError' ? new NetworkError(failure) : failure;
      });
    }),
};
