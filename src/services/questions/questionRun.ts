import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { QuestionRun } from '@/config/questionRoutes';
import { goTo } from '@/services/navigation/goTo';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import type { RouteName } from '@/services/navigation/routes';

/** The parameter that tells a page its place in each run, counted from 1. */
const places = {
  onboarding: 'onboardingIndex',
  moreInfo: 'moreInfoIndex',
  completeProfile: 'completeProfileIndex',
} as const;

/** What a question is asked for. */
function runOf(params: ProfileStepParams): QuestionRun {
  if (params.editProfile) return 'edit';
  const runs = Object.keys(places) as (keyof typeof places)[];
  return runs.find((run) => params[places[run]] !== undefined) ?? 'edit';
}

/** A browser that loads the page again has lost the questions of a complete-profile run. */
const remaining = ({ screens }: ProfileStepParams): ProfileScreenEntry[] =>
  Array.isArray(screens) ? screens : [];

/** The step after the one with these parameters; the first of a run after place 0: `nextQuestion({ moreInfoIndex: 0 })`. */
export function nextQuestion(params: ProfileStepParams, from?: string) {
  const run = runOf(params);
  if (run === 'edit') return undefined;
  // After a reload a browser gives it back as a text.
  const place = Number(params[places[run]]);
  const screens = remaining(params);
  if (!(place >= 0) || (run === 'completeProfile' && screens.length === 0)) return undefined;
  const { screen, index } = {
    onboarding: QVConfig.getOnboardingScreen,
    moreInfo: QVConfig.getMoreInfoScreen,
    completeProfile: QVConfig.getCompleteProfileScreen,
  }[run](place, screens);
  // Past its end a list gives its last step again.
  if (index < place) return undefined;
  const next: ProfileStepParams = { [places[run]]: index + 1 };
  if (run === 'onboarding') next.from = from;
  if (run === 'completeProfile') next.screens = screens;
  return { screen: screen as RouteName, params: next };
}

/**
 * Opens the next step. Answers whether there is one. An answer may switch later steps, so it has to be stored before.
 * `from` names the button for analytics.
 */
export function goToNext(params: ProfileStepParams, from?: string): boolean {
  const next = nextQuestion(params, from);
  if (next) goTo(next.screen, next.params);
  return next !== undefined;
}

export type QuestionStep = {
  run: QuestionRun;
  /** With it the run ends. */
  isFinal: boolean;
  isRequired: boolean;
  isBackHidden: boolean;
};

/** What a page has to know of its place, from the parameters of its route. */
export function questionStep(params: ProfileStepParams = {}): QuestionStep {
  const run = runOf(params);
  const isListed = run === 'onboarding' || run === 'moreInfo';
  const entry = isListed ? profileConfig[run][Number(params[places[run]]) - 1] : undefined;
  return {
    run,
    isFinal: run !== 'edit' && nextQuestion(params) === undefined,
    isRequired: entry?.required ?? false,
    isBackHidden: entry?.backButtonHidden ?? false,
  };
}
