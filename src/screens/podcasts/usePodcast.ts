import { useEffect, useEffectEvent, useState } from 'react';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { useActions, useAppSelector } from '@/store';

/**
 * The episode that a page was given, or that its id names. One that isn't known yet may be new: the list is fetched once.
 */
export function usePodcast(given?: DiscoverItem, id?: string) {
  const { fetchDiscoverNewsfeed } = useActions();
  const known = useAppSelector(({ discover }) =>
    discover.newsfeed
      .find(({ categoryCode }) => categoryCode === constants.PODCASTS_CATEGORY)
      ?.articles.find((article) => id && [article.id, article.link].includes(id)),
  );
  const item = given ?? known;
  const [state, setState] = useState<'loading' | 'failed' | 'gone'>('loading');

  const fetchList = async () => {
    setState('loading');
    try {
      await fetchDiscoverNewsfeed();
      setState('gone');
    } catch (failure) {
      console.warn('The podcasts', failure);
      setState('failed');
    }
  };
  const begin = useEffectEvent(() => {
    if (!item) void fetchList();
  });
  useEffect(() => begin(), []);
  return { item, state, tryAgain: () => void fetchList() };
}
