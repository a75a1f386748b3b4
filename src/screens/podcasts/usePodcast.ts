import { useEffect, useEffectEvent, useState } from 'react';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { useActions, useAppSelector } from '@/store';

/** Returns the episode that a page has received as a record or by its id. Fetches the list once if the id is unknown. */
export function usePodcast(initialItem?: DiscoverItem, id?: string) {
  const { fetchDiscoverNewsfeed } = useActions();
  const knownItem = useAppSelector(({ discover }) =>
    discover.newsfeed
      .find(({ categoryCode }) => categoryCode === constants.PODCASTS_CATEGORY)
      ?.articles.find((article) => id && [article.id, article.link].includes(id)),
  );
  const item = initialItem ?? knownItem;
  const [state, setState] = useState<'loading' | 'failed' | 'gone'>('loading');

  const fetchList = async () => {
    setState('loading');
    try {
      await fetchDiscoverNewsfeed();
      setState('gone'); // only matters if the list doesn't contain the episode
    } catch (failure) {
      console.warn('The podcasts', failure);
      setState('failed');
    }
  };
  const onMount = useEffectEvent(() => {
    if (!item) void fetchList();
  });
  useEffect(() => onMount(), []);
  return { item, state, retry: () => void fetchList() };
}
