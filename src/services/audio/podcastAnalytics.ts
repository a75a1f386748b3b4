import type { AudioError } from '@/platform/audio';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { PlayedPodcast } from '@/store';

const { PODCASTS } = analyticsEvents;

/** Sends an event to the feed service's analytics. Ignores podcasts in the home feed, which have no id. */
export function trackPodcastEngagement(label: string, { id }: { id?: string }): void {
  if (id) QVAnalytics.trackStreamEngagement(label, `${constants.STREAM_PODCAST}:${id}`);
}

export function trackListening(event: 'PLAYED' | 'COMPLETE', podcast: PlayedPodcast): void {
  QVAnalytics.event(PODCASTS[event], { title: podcast.title });
  trackPodcastEngagement(PODCASTS[event], podcast);
}

export function reportError({ err, message }: AudioError, podcast: PlayedPodcast): void {
  const properties = { err, detail: message };
  const error = new Error(`QVAudio podcast ${JSON.stringify(properties)} error`);
  QVErrorTracker.notify(Object.assign(error, properties), { podcast });
  console.log('QVAudio podcast', err, 'error:', properties);
}

const milestones = [
  ['playedTwentyFivePercent', 25],
  ['playedFiftyPercent', 50],
  ['playedSeventyFivePercent', 75],
] as const;

/**
 * Sends an event when 25, 50 and 75 percent have been played. Each is sent only once, until the episode is played again after its
 * end. Returns the updated podcast.
 */
export function trackProgress(podcast: PlayedPodcast, playedFraction: number): PlayedPodcast {
  let updated = podcast;
  for (const [playedField, listenPercent] of milestones) {
    if (podcast[playedField] || playedFraction <= listenPercent / 100) continue;
    updated = { ...updated, [playedField]: true };
    QVAnalytics.event(PODCASTS.PROGRESS, { listenPercent, title: podcast.title });
  }
  return updated;
}
