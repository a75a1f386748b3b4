import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goToNext } from './questionnaire';

/** Starts the questionnaire with additional questions about the member. */
export function openMoreInfo(): void {
  QVAnalytics.event(analyticsEvents.PROFILE.ADD_MORE_INFO_TAPPED);
  goToNext({ moreInfoIndex: 0 });
}
