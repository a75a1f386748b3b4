import { getScheduledLiveDiscussions, type LiveDiscussion } from 'quorvane-mendra-core';
import { useCallback, useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { pause } from '@/platform/pause';
import { createAhead } from '@/services/network/createAhead';
import type { Retries } from '@/services/network/useRetries';
import { orHandleError } from '@/store/failures';

/** So long the posts wait at most. */
const PATIENCE = 1000;

const askForSchedule = () => getScheduledLiveDiscussions(new Date(), QVConfig.get('appName'));
const ahead = createAhead<Awaited<ReturnType<typeof askForSchedule>>>();

/** Asks for the live chats before there is a page to show them. */
export const readLiveChatsAhead = () => ahead.ask({}, askForSchedule);

const readSchedule = (): Promise<LiveDiscussion[] | undefined> =>
  orHandleError('getScheduledLiveDiscussions', () => ahead.take({}, askForSchedule)).then(
    (answer) => answer?.liveDiscussions,
    () => undefined,
  );

type Show = (next: (known?: LiveDiscussion[]) => LiveDiscussion[]) => void;

async function load(show: Show, retries: Retries): Promise<void> {
  const schedule = await readSchedule();
  show((known) => schedule ?? known ?? []);
  if (!schedule) retries.keep('live chats', () => void load(show, retries));
}

/** The live chats to come. What is known stays when they can't be read again. */
export function useLiveChats(retries: Retries) {
  const [liveChats, setLiveChats] = useState<LiveDiscussion[]>();
  const first = useRef<Promise<void>>(undefined);
  const reload = useCallback(() => load(setLiveChats, retries), [retries]);
  useEffect(() => {
    first.current = reload();
  }, [reload]);
  return {
    /** None before the first answer. */
    liveChats,
    reload,
    /** They stand above the posts, which would be pushed down by them a moment later. */
    untilKnown: () => Promise.race([first.current, pause(PATIENCE)]),
  };
}
