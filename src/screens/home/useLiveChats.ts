import { getScheduledLiveDiscussions, type LiveDiscussion } from 'quorvane-mendra-core';
import { useCallback, useEffect, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import type { Retries } from '@/services/network/useRetries';
import { Api } from '@/services/session/Api';

async function readSchedule(): Promise<LiveDiscussion[] | undefined> {
  try {
    const answer = await getScheduledLiveDiscussions(new Date(), QVConfig.get('appName'));
    return answer.liveDiscussions;
  } catch (failure) {
    await Api.handleError(failure).catch((refusal: unknown) => console.warn('Live chats', refusal));
    return undefined;
  }
}

async function load(show: (schedule: LiveDiscussion[]) => void, retries: Retries): Promise<void> {
  const schedule = await readSchedule();
  if (schedule) show(schedule);
  else retries.keep('live chats', () => void load(show, retries));
}

/** The live chats to come. What is known stays when they can't be read again. */
export function useLiveChats(retries: Retries) {
  const [liveChats, setLiveChats] = useState<LiveDiscussion[]>([]);
  const reload = useCallback(() => load(setLiveChats, retries), [retries]);
  useEffect(() => void reload(), [reload]);
  return { liveChats, reload };
}
