import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { onboardingStep } from './onboardingStep';

/**
 * What a question is asked for: to sign up, to tell more in the profile, to fill the gaps that matching needs, or to
 * change one answer.
 */
export type QuestionMode = 'onboarding' | 'moreInfo' | 'completeProfile' | 'edit';

export type QuestionStep = {
  mode: QuestionMode;
  /** In the list of its run, from 1. */
  place: number;
  /** With it the run ends. A sign-up goes on after its questions. */
  isFinal: boolean;
  isRequired: boolean;
  isBackHidden: boolean;
};

/** The questions of a complete-profile run. A browser loses them when it loads the page again. */
export const remaining = ({ screens }: ProfileStepParams): ProfileScreenEntry[] =>
  Array.isArray(screens) ? screens : [];

export function modeOf(params: ProfileStepParams): QuestionMode {
  if (params.editProfile) return 'edit';
  if (params.onboardingIndex !== undefined) return 'onboarding';
  if (params.moreInfoIndex !== undefined) return 'moreInfo';
  return params.completeProfileIndex === undefined ? 'edit' : 'completeProfile';
}

/** What a question has to know of its place, from the parameters of its route. */
export function questionStep(params: ProfileStepParams = {}): QuestionStep {
  const mode = modeOf(params);
  const free = { mode, isFinal: false, isRequired: false, isBackHidden: false };
  // After a reload a browser gives the places back as texts.
  switch (mode) {
    case 'onboarding': {
      const place = Number(params.onboardingIndex);
      const isRequired = profileConfig.onboarding[place - 1]?.required ?? false;
      return { ...free, place, isRequired, isBackHidden: onboardingStep(place).isBackHidden };
    }
    case 'moreInfo': {
      const place = Number(params.moreInfoIndex);
      return {
        mode,
        place,
        isFinal: place - 1 === QVConfig.getFinalMoreInfoScreen().index,
        isRequired: profileConfig.moreInfo[place - 1]?.required ?? false,
        isBackHidden: QVConfig.getMoreInfoScreen(place - 1).backButtonHidden,
      };
    }
    case 'completeProfile': {
      const place = Number(params.completeProfileIndex);
      return { ...free, place, isFinal: place >= remaining(params).length };
    }
    case 'edit':
      return { ...free, place: 1 };
  }
}
