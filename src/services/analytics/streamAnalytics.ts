import StreamAnalytics from 'stream-analytics';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';

type Activity = { id: string; feedId?: string };

let client: StreamAnalytics | undefined;

/** Creates a client for the feed service's analytics, which track reactions and impressions. */
export const streamClient = (): StreamAnalytics =>
  new StreamAnalytics({
    apiKey: QVConfig.get('stream.apiKey'),
    token: QVConfig.get('stream.analyticsToken'),
    baseUrl: QVConfig.get('addresses.feedAnalytics'),
  });

export function startStreamAnalytics(): void {
  client = streamClient();
}

/** Nothing is sent until a user is set. */
export function setStreamUserId(id: string): void {
  client?.setUser({ id });
}

/** The SDK can't unset a user, so this creates a new client. */
export function forgetStreamUser(): void {
  if (client) startStreamAnalytics();
}

/** Returns whether the record was sent. Depending on the record, the SDK throws or rejects if it is invalid. */
async function send(track: (client: StreamAnalytics) => Promise<unknown>): Promise<boolean> {
  try {
    if (!client) throw new Error('The feed analytics have not been started');
    await track(client);
    return true;
  } catch (failure) {
    console.debug('QVAnalytics', failure);
    return false;
  }
}

export function trackStreamEngagement(
  label: string,
  foreignId: string,
  feedId?: string,
  location?: string,
  position?: number,
  score = 0,
): void {
  const missingParameter = (!label && 'label') || (!foreignId && 'foreignId');
  if (missingParameter) {
    console.warn(
      `QVAnalytics::trackStreamEngagement is missing required parameters (${missingParameter})`,
    );
    return;
  }
  const engagement = {
    label,
    content: { foreign_id: foreignId },
    score,
    ...(feedId && { feed_id: feedId }),
    ...(location && { location }),
    ...(position && { position }),
  };
  void send((analytics) => analytics.trackEngagement(engagement));
}

/** Returns whether the impressions were sent. */
export async function trackStreamImpressions(
  contentList: string[],
  feedId?: string,
  location?: string,
): Promise<boolean> {
  if (!contentList?.length) {
    console.warn('QVAnalytics::trackStreamImpressions invalid content list');
    return false;
  }
  const impression = {
    content_list: contentList,
    ...(feedId && { feed_id: feedId }),
    ...(location && { location }),
  };
  return send((analytics) => analytics.trackImpression(impression));
}

const reactionLabels: Record<string, string> = {
  love: analyticsEvents.GROUPS.REACTION_LOVE,
  strong: analyticsEvents.GROUPS.REACTION_STRONG,
  smile: analyticsEvents.GROUPS.REACTION_SMILE,
};

/** Reports a love, strong or smile reaction. Ignores other kinds, such as bookmarks. */
export function trackStreamReaction(kind: string, { id, feedId }: Activity): void {
  const label = reactionLabels[kind];
  if (label) trackStreamEngagement(label, id, `${constants.STREAM_GROUP}:${feedId}`);
}
