import { profileDiff } from '@/lib/profileDiff';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

/** The edited answers, as they were before. */
export type PreviousAnswers = ProfileEdits;

/** Tracks which answers have changed, but not their values. */
export function trackEdits(previousAnswers: PreviousAnswers): void {
  const user = member();
  const currentAnswers = Object.fromEntries(
    (Object.keys(previousAnswers) as (keyof PreviousAnswers)[]).map((field) => [
      field,
      user[field],
    ]),
  );
  for (const edited of Object.keys(profileDiff(currentAnswers, previousAnswers))) {
    QVAnalytics.event(analyticsEvents.PROFILE.EDITED, { edited });
  }
}
