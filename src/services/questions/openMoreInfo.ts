import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goToNext } from './questionnaire';

/** Opens the first of the questions that complete a profile. */
export function openMoreInfo(): void {
  QVAnalytics.event(analyticsEvents.PROFILE.ADD_MORE_INFO_TAPPED);
  goToNext({ moreInfoIndex: 0 });
}
