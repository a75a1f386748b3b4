import { profileConfig } from '@/config/profileConfig';
import type { QuestionRoute } from '@/config/questionRoutes';

/** For tests: returns the index of a step in its questionnaire, as in its route parameters. */
export function getStepIndex<Name extends 'onboarding' | 'moreInfo'>(
  questionnaire: Name,
  screen: QuestionRoute<Name>,
): number {
  const index = profileConfig[questionnaire].findIndex((entry) => entry.screen === screen);
  if (index < 0) throw new Error(`${screen} isn't asked`);
  return index + 1;
}
