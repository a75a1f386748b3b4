/*
 * Sends podcast engagement, listening, progress and playback errors to the analytics and error
 * trackers. The functions keep no state: progress flags live on the podcast object, so a caller
 * has to pass the object returned by one progress report into the next. Otherwise the same
 * quarters are reported again.
 */
import type { AudioError } from '@/platform/audio';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { PlayedPodcast } from '@/store';

const { PODCASTS } = analyticsEvents;

/** Podcasts in the home feed have no id, so they can't be reported. */
export function reportEngagement(label: string, { id }: { id?: string }): void {
  if (id) QVAnalytics.trackStreamEngagement(label, `${constants.STREAM_PODCAST}:${id}`);
}

export function reportListening(event: 'PLAYED' | 'COMPLETE', podcast: PlayedPodcast): void {
  QVAnalytics.event(PODCASTS[event], { title: podcast.title });
  reportEngagement(PODCASTS[event], podcast);
}

export function reportError({ err, message }: AudioError, podcast: PlayedPodcast): void {
  const properties = { err, detail: message };
  // The properties go into the message as JSON, and are also copied onto the error object before
  // it is passed on.
  const error = new Error(`QVAudio podcast ${JSON.stringify(properties)} error`);
  QVErrorTracker.notify(Object.assign(error, properties), { podcast });
  console.log('QVAudio podcast', err, 'error:', properties);
}

const milestones = [
  ['playedTwentyFivePercent', 25],
  ['playedFiftyPercent', 50],
  ['playedSeventyFivePercent', 75],
] as const;

/** Reports each quarter once, until the episode has ended. Returns the podcast with the reported quarters. */
export function reportProgress(podcast: PlayedPodcast, fraction: number): PlayedPodcast {
  let updated = podcast;
  for (const [flag, listenPercent] of milestones) {
    // The comparison is strict, so exactly 0.25 doesn't count yet. A jump from 0.2 to 0.6 reports
    // 25 and 50 in one call.
    if (podcast[flag] || fraction <= listenPercent / 100) continue;
    updated = { ...updated, [flag]: true };
    QVAnalytics.event(PODCASTS.PROGRESS, { listenPercent, title: podcast.title });
  }
  return updated;
}
