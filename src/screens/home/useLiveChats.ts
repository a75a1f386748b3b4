import { getScheduledLiveDiscussions, type LiveDiscussion } from 'quorvane-mendra-core';
import { useCallback, useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { pause } from '@/platform/pause';
import { createPrefetch } from '@/services/network/createPrefetch';
import type { Retries } from '@/services/network/useRetries';
import { withErrorHandling } from '@/store/failures';

/** The posts wait for the live chats, but not longer than this. */
const MAX_WAIT_MS = 1000;

const fetchSchedule = () => getScheduledLiveDiscussions(new Date(), QVConfig.get('appName'));
/** The request has no parameters, so an empty object identifies it. */
const prefetch = createPrefetch<Awaited<ReturnType<typeof fetchSchedule>>>();

/** Prefetches the live chats during start-up, before the home feed is mounted. */
export const prefetchLiveChats = () => prefetch.start({}, fetchSchedule);

const loadSchedule = (): Promise<LiveDiscussion[] | undefined> =>
  withErrorHandling('getScheduledLiveDiscussions', () => prefetch.take({}, fetchSchedule)).then(
    (response) => response?.liveDiscussions,
    () => undefined,
  );

type SetLiveChats = (update: (previous?: LiveDiscussion[]) => LiveDiscussion[]) => void;

async function load(setLiveChats: SetLiveChats, retries: Retries): Promise<void> {
  const schedule = await loadSchedule();
  setLiveChats((previous) => schedule ?? previous ?? []);
  if (!schedule) retries.add('live chats', () => void load(setLiveChats, retries));
}

/** Current and upcoming live chats. If a reload fails, the previous ones stay. */
export function useLiveChats(retries: Retries) {
  const [liveChats, setLiveChats] = useState<LiveDiscussion[]>();
  const firstLoad = useRef<Promise<void>>(undefined);
  const reload = useCallback(() => load(setLiveChats, retries), [retries]);
  useEffect(() => {
    firstLoad.current = reload();
  }, [reload]);
  return {
    /** Undefined until the first response. */
    liveChats,
    reload,
    /**
     * Resolves when the live chats have loaded, or after a second. The posts are only shown then, because live chats that
     * appear above them later would push them down.
     */
    waitForFirstLoad: () => Promise.race([firstLoad.current, pause(MAX_WAIT_MS)]),
  };
}
