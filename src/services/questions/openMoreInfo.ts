import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { nextQuestion } from './nextQuestion';

/** Begins the questions that complete a profile. */
export function openMoreInfo(): void {
  QVAnalytics.event(analyticsEvents.PROFILE.ADD_MORE_INFO_TAPPED);
  const first = nextQuestion({ moreInfoIndex: 0 });
  if (first) goTo(first.screen, first.params);
}
