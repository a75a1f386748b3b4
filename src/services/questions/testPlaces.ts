import { profileConfig } from '@/config/profileConfig';
import type { QuestionRoute } from '@/config/questionRoutes';

/** The place of a step in its run, as the parameters of its page tell it. */
export function placeOf<Run extends 'onboarding' | 'moreInfo'>(
  run: Run,
  screen: QuestionRoute<Run>,
): number {
  const index = profileConfig[run].findIndex((entry) => entry.screen === screen);
  if (index < 0) throw new Error(`${screen} isn't asked`);
  return index + 1;
}
