import { QVConfig } from '@/config/QVConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import type { RouteName } from '@/services/navigation/routes';
import { nextOnboardingStep } from './nextOnboardingStep';
import { modeOf, remaining } from './questionStep';

type Next = { screen: RouteName; params: ProfileStepParams };

/**
 * The step after the one with these parameters; the first one of a run after place 0: `nextQuestion({ moreInfoIndex: 0 })`.
 * An answer may switch later steps, so ask once it is stored.
 */
export function nextQuestion(params: ProfileStepParams, from?: string): Next | undefined {
  switch (modeOf(params)) {
    case 'onboarding': {
      const next = nextOnboardingStep(params.onboardingIndex);
      return (
        next && { screen: next.screen, params: { onboardingIndex: next.onboardingIndex, from } }
      );
    }
    case 'moreInfo': {
      const { screen, index } = QVConfig.getMoreInfoScreen(Number(params.moreInfoIndex));
      return { screen: screen as RouteName, params: { moreInfoIndex: index + 1 } };
    }
    case 'completeProfile': {
      const screens = remaining(params);
      const place = Number(params.completeProfileIndex);
      const { screen, index } = QVConfig.getCompleteProfileScreen(place, screens);
      return { screen: screen as RouteName, params: { completeProfileIndex: index + 1, screens } };
    }
    case 'edit':
      return undefined;
  }
}
