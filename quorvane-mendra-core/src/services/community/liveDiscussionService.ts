import type { Image } from '../../model';
import { corePost } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

export interface LiveDiscussion {
  title: string;
  description?: string;
  /** Name of the member who leads the discussion. */
  username: string;
  profilePhoto?: Pick<Image, 'url'> | null;
  /** Date and time, UTC. */
  scheduledLiveDate: string;
  isLive?: boolean;
  /** The thread that holds the discussion while it is live. */
  threadId?: string | null;
  isCancelled?: boolean;
}

export async function getScheduledLiveDiscussions(
  date = new Date(),
  appName: string,
): Promise<{ liveDiscussions: LiveDiscussion[] }> {
  return withErrorReporting(
    'getScheduledLiveDiscussions',
    corePost('/shared/getScheduledLiveDiscussions', { date }, appName),
  );
}

export async function isLiveChatOn(appName: string): Promise<{ liveChatOn: boolean }> {
  return withErrorReporting('isLiveChatOn', corePost('/shared/isLiveChatOn', undefined, appName));
}
