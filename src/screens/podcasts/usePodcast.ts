import { useEffect, useEffectEvent, useState } from 'react';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { useActions, useAppSelector } from '@/store';

/**
 * Returns the episode that a page has received as a record or by its id. Fetches the episodes once if the id is unknown. The
 * discover feed may contain only some of them.
 */
export function usePodcast(initialItem?: DiscoverItem, id?: string) {
  const { fetchDiscoverNewsfeed, fetchPodcasts } = useActions();
  const knownItem = useAppSelector(({ discover }) => {
    const section = discover.newsfeed.find(
      ({ categoryCode }) => categoryCode === constants.PODCASTS_CATEGORY,
    );
    return [...(section?.articles ?? []), ...discover.podcasts.articles].find(
      (article) => id && [article.id, article.link].includes(id),
    );
  });
  const item = initialItem ?? knownItem;
  const [state, setState] = useState<'loading' | 'failed' | 'gone'>('loading');

  const fetchLists = async () => {
    setState('loading');
    try {
      await Promise.all([fetchDiscoverNewsfeed(), fetchPodcasts()]);
      setState('gone'); // only matters if neither list contains the episode
    } catch (failure) {
      console.warn('The podcasts', failure);
      setState('failed');
    }
  };
  const onMount = useEffectEvent(() => {
    if (!item) void fetchLists();
  });
  useEffect(() => onMount(), []);
  return { item, state, retry: () => void fetchLists() };
}
