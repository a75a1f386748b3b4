import { getScheduledLiveDiscussions, type LiveDiscussion } from 'quorvane-mendra-core';
import { useCallback, useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { pause } from '@/platform/pause';
import { createAhead } from '@/services/network/createAhead';
import type { Retries } from '@/services/network/useRetries';
import { Api } from '@/services/session/Api';

/** So long the posts wait at most. */
const PATIENCE = 1000;

const askForSchedule = () => getScheduledLiveDiscussions(new Date(), QVConfig.get('appName'));
const ahead = createAhead<Awaited<ReturnType<typeof askForSchedule>>>();

/** Asks for the live chats before there is a page to show them. */
export const readLiveChatsAhead = () => ahead.ask({}, askForSchedule);

async function readSchedule(): Promise<LiveDiscussion[] | undefined> {
  try {
    const answer = await ahead.take({}, askForSchedule);
    return answer.liveDiscussions;
  } catch (failure) {
    await Api.handleError(failure).catch((refusal: unknown) => console.warn('Live chats', refusal));
    return undefined;
  }
}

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
