import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useFormHeader } from '@/components/header/useFormHeader';
import { saveProgress } from '@/lib/moreInfoProgress';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo } from '@/services/navigation/goTo';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { nextQuestion } from '@/services/onboarding/nextQuestion';
import {
  questionStep,
  type QuestionMode,
  type QuestionStep,
} from '@/services/onboarding/questionStep';
import { actions, appStore, member } from '@/services/session/appStore';
import type { UserFields } from '@/store';

export type Question = {
  /** In the header. */
  title: string;
  /**
   * The fields of the member's record that the question fills. A function is asked for them when the member wants to
   * go on; while it has none to give, the page stays.
   */
  answer: UserFields | (() => Promise<UserFields | undefined>);
  /** Switches the header's button. */
  isComplete?: boolean;
  /** What the opened page reports, unless it edits the profile. */
  reports?: { screenView?: string; breadcrumb?: string; event?: string; eventHasSource?: boolean };

  /** On the buttons of the last question of a run. */
  endText?: string;
  /** For a question that can always be left again, whatever the list of steps says. */
  isBackShown?: boolean;
  /** False: nothing shows while the back end is waited for. */
  hasSpinner?: boolean;

  /**
   * Once the answer is stored and before the next step is looked up, which it may switch. Not at the end of a run.
   * `from` tells which button was pressed.
   */
  onAnswered?: (from: string) => unknown;

  /** The runs in which the answer is kept apart from the member's record until it is sent. */
  keptApartIn?: readonly QuestionMode[];
  /** Puts the answer into the member's record. */
  write?: (answer: UserFields) => Promise<unknown>;
  /** Sends the member's record to the back end. */
  send?: () => Promise<unknown>;
};

const { NEXT_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

const writeToRecord = (answer: UserFields) => actions().setUserProfile(answer);
const sendRecord = () => saveProgress({ ...actions(), user: member() });

const useStepParams = (): ProfileStepParams | undefined =>
  useRoute<RouteProp<Record<string, ProfileStepParams | undefined>>>().params;

/** For questions that ask differently in one of their modes. */
export const useQuestionStep = (): QuestionStep => questionStep(useStepParams());

/**
 * What all questions about the member share, whatever they are asked for: the header with its button, storing and
 * sending the answer, and the way to the next question or out. `QuestionPage` draws the rest.
 */
export function useQuestion({
  title,
  answer,
  isComplete = true,
  reports = {},
  endText = strings.labels.finish,
  isBackShown = false,
  hasSpinner = true,
  onAnswered,
  keptApartIn = ['moreInfo'],
  write = writeToRecord,
  send = sendRecord,
}: Question) {
  const navigation = useNavigation();
  const params = useStepParams();
  const step = questionStep(params);
  const isKeptApart = keptApartIn.includes(step.mode);
  const isBusy = useRef(false);
  const [isWaiting, setIsWaiting] = useState(false);

  const report = useEffectEvent(() => {
    if (step.mode === 'edit') return;
    const { screenView, breadcrumb, event, eventHasSource = true } = reports;
    if (screenView) QVFirebaseAnalytics.trackScreenView(screenView);
    if (breadcrumb) QVErrorTracker.leaveBreadcrumb(breadcrumb);
    if (event) QVAnalytics.event(event, eventHasSource ? { from: params?.from } : undefined);
  });
  useEffect(() => report(), []);

  const waitFor = async (work: () => unknown) => {
    setIsWaiting(hasSpinner);
    await work();
    setIsWaiting(false);
  };
  const sendAnswers = async () => {
    const { moreInfo = {} } = appStore().getState().util;
    if (isKeptApart) await actions().setUserMoreInfo(moreInfo);
    await waitFor(send);
  };
  const endRun = async () => {
    await sendAnswers();
    navigation.dispatch(StackActions.pop(step.place));
  };
  const moveOn = async (from: string) => {
    if (step.isFinal) return endRun();
    if (onAnswered) await waitFor(() => onAnswered(from));
    if (step.mode === 'edit') return navigation.goBack();
    if (step.mode === 'completeProfile') await sendAnswers();
    const next = nextQuestion(params ?? {}, from);
    return next && navigation.isFocused() && goTo(next.screen, next.params);
  };

  /** Stores the answer first. One press counts until all is done, or has failed and can be pressed again. */
  const answerAnd = async (then: () => unknown) => {
    if (isBusy.current || !navigation.isFocused()) return;
    isBusy.current = true;
    Keyboard.dismiss();
    setIsWaiting(typeof answer === 'function');
    try {
      const given = typeof answer === 'function' ? await answer() : answer;
      setIsWaiting(false);
      if (!given) return;
      await (isKeptApart ? actions().setTemporaryMoreInfo(given) : write(given));
      // Whoever has gone back meanwhile isn't led on.
      if (navigation.isFocused()) await then();
    } catch (failure) {
      QVErrorTracker.notify(failure);
      setIsWaiting(false);
      // As soon as the spinner has left.
      setTimeout(
        () => void QVAlerts.showAlert(strings.errors.editProfile, strings.labels.tryAgain),
        0,
      );
    } finally {
      isBusy.current = false;
    }
  };

  /** `from` names the button for analytics. */
  const goOn = (from: string) => answerAnd(() => moveOn(from));

  const nextText = step.isFinal ? endText : strings.nav.next;
  useFormHeader({
    title,
    buttonText: step.mode === 'edit' ? strings.nav.done : nextText,
    isButtonDisabled: !isComplete,
    onPressButton: () => void goOn(NEXT_BUTTON),
    buttonTestID: testIds.CTA_NEXT_BUTTON_HEADER,
    isBackHidden: step.isBackHidden && !isBackShown,
  });

  return { step, nextText, goOn, saveAndExit: () => answerAnd(endRun), isWaiting };
}
