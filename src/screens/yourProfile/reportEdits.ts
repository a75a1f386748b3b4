import { profileDiff } from '@/lib/profileDiff';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

/** The answers that the editor has sent, as they were before. */
export type BeforeEditing = ProfileEdits;

/** Tells analytics which answers are other ones now, but not what they say. */
export function reportEdits(before: BeforeEditing): void {
  const me = member();
  const now = Object.fromEntries(
    (Object.keys(before) as (keyof BeforeEditing)[]).map((field) => [field, me[field]]),
  );
  for (const edited of Object.keys(profileDiff(now, before))) {
    QVAnalytics.event(analyticsEvents.PROFILE.EDITED, { edited });
  }
}
