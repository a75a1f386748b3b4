import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { Questionnaire } from '@/config/questionRoutes';
import { goTo } from '@/services/navigation/goTo';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import type { RouteName } from '@/services/navigation/routes';

/** For each questionnaire, the route parameter that contains the step's index. The first index is 1. */
const indexParams = {
  onboarding: 'onboardingIndex',
  moreInfo: 'moreInfoIndex',
  completeProfile: 'completeProfileIndex',
} as const;

/** Returns the questionnaire that a page belongs to. */
function getQuestionnaire(params: ProfileStepParams): Questionnaire {
  if (params.editProfile) return 'edit';
  const questionnaires = Object.keys(indexParams) as (keyof typeof indexParams)[];
  return (
    questionnaires.find((questionnaire) => params[indexParams[questionnaire]] !== undefined) ??
    'edit'
  );
}

/** The questions that are missing in the member's profile. A browser reload drops them, like all object parameters. */
const getMissingQuestions = ({ screens }: ProfileStepParams): ProfileScreenEntry[] =>
  Array.isArray(screens) ? screens : [];

/** Returns the step after the one with these parameters. Index 0 starts a questionnaire: `getNextQuestion({ moreInfoIndex: 0 })`. */
export function getNextQuestion(params: ProfileStepParams, from?: string) {
  const questionnaire = getQuestionnaire(params);
  if (questionnaire === 'edit') return undefined;
  // After a browser reload, the index is a string.
  const currentIndex = Number(params[indexParams[questionnaire]]);
  const missingQuestions = getMissingQuestions(params);
  if (
    !(currentIndex >= 0) ||
    (questionnaire === 'completeProfile' && missingQuestions.length === 0)
  )
    return undefined;
  const { screen, index } = {
    onboarding: QVConfig.getOnboardingScreen,
    moreInfo: QVConfig.getMoreInfoScreen,
    completeProfile: QVConfig.getCompleteProfileScreen,
  }[questionnaire](currentIndex, missingQuestions);
  // After the last step, these functions return the last step again.
  if (index < currentIndex) return undefined;
  const next: ProfileStepParams = { [indexParams[questionnaire]]: index + 1 };
  if (questionnaire === 'onboarding') next.from = from;
  if (questionnaire === 'completeProfile') next.screens = missingQuestions;
  return { screen: screen as RouteName, params: next };
}

/**
 * Opens the next step. Returns false if there is none. Store the current answer before calling this, since it may enable or
 * disable later steps. `from` tells analytics how the member left the current step.
 */
export function goToNext(params: ProfileStepParams, from?: string): boolean {
  const next = getNextQuestion(params, from);
  if (next) goTo(next.screen, next.params);
  return next !== undefined;
}

export type QuestionStep = {
  questionnaire: Questionnaire;
  /** Whether this is the last step of its questionnaire. */
  isFinal: boolean;
  isRequired: boolean;
  isBackHidden: boolean;
};

/** Returns what a page needs to know about its question, from its route parameters. */
export function getQuestionStep(params: ProfileStepParams = {}): QuestionStep {
  const questionnaire = getQuestionnaire(params);
  const isInProfileConfig = questionnaire === 'onboarding' || questionnaire === 'moreInfo';
  const entry = isInProfileConfig
    ? profileConfig[questionnaire][Number(params[indexParams[questionnaire]]) - 1]
    : undefined;
  return {
    questionnaire,
    isFinal: questionnaire !== 'edit' && getNextQuestion(params) === undefined,
    isRequired: entry?.required ?? false,
    isBackHidden: entry?.backButtonHidden ?? false,
  };
}
