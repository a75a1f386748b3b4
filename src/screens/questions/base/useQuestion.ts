import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents, type EventName } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { keepAnswer } from '@/services/questions/profileEdits';
import { goToNext, questionStep, type QuestionStep } from '@/services/questions/questionRun';
import { saveAnswers, saveProgress } from '@/services/questions/saveAnswers';
import { actions, member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

export type Question = {
  /** In the header. */
  title: string;
  /**
   * The fields of the member's record that the question fills. A function is asked for them when the member wants to
   * go on; while it has none to give, the page stays.
   */
  answer: ProfileEdits | (() => Promise<ProfileEdits | undefined>);
  /** Switches the header's button, which checks nothing itself. */
  isHeaderReady?: boolean;
  headerTestId?: string;
  /** What the opened page reports, unless it edits the profile. */
  reports?: {
    screenView?: string;
    breadcrumb?: string;
    event?: EventName<{ from?: string | null }>;
    eventHasSource?: boolean;
  };

  /** On the buttons of the last question of a run. */
  endText?: string;
  /** For a question that can always be left again, whatever the list of steps says. */
  isBackShown?: boolean;

  /** Takes the place of the next press on "Next", as long as there is more to show on the page. */
  beforeNext?: () => void;
  /**
   * Once the answer is kept, and before it is sent or the next step is looked up, which it may switch. `from` tells
   * which button was pressed.
   */
  onAnswered?: (from: string) => void;
};

const { NEXT_BUTTON, CTA_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

const useStepParams = (): ProfileStepParams | undefined =>
  useRoute<RouteProp<Record<string, ProfileStepParams | undefined>>>().params;

/** For questions that ask differently in one of their modes. */
export const useQuestionStep = (): QuestionStep => questionStep(useStepParams());

/**
 * What all questions about the member share, whatever they are asked for: the header with its button, keeping and
 * saving the answer, and the way to the next question or out. `QuestionPage` draws the rest.
 */
export function useQuestion({
  title,
  answer,
  isHeaderReady = true,
  headerTestId = testIds.CTA_NEXT_BUTTON_HEADER,
  reports = {},
  endText = strings.labels.finish,
  isBackShown = false,
  beforeNext,
  onAnswered,
}: Question) {
  const navigation = useNavigation();
  const params = useStepParams();
  const step = questionStep(params);
  const isBusy = useRef(false);
  const [isWaiting, setIsWaiting] = useState(false);

  const report = useEffectEvent(() => {
    if (step.run === 'edit') return;
    const { screenView, breadcrumb, event, eventHasSource = true } = reports;
    if (screenView) QVFirebaseAnalytics.trackScreenView(screenView);
    if (breadcrumb) QVErrorTracker.leaveBreadcrumb(breadcrumb);
    if (event) QVAnalytics.event(event, eventHasSource ? { from: params?.from } : {});
  });
  useEffect(() => report(), []);

  const waitFor = async <Result>(work: () => Result) => {
    setIsWaiting(true);
    const result = await work();
    setIsWaiting(false);
    return result;
  };

  /** An answer that fills a gap goes out alone. What waits beside it is left over from another run. */
  const save = (given: ProfileEdits) =>
    waitFor(() => saveProgress(step.run === 'completeProfile' ? given : undefined));
  const endRun = async (given: ProfileEdits) => {
    const start = step.run === 'moreInfo' ? 'YourProfileModal' : 'MessagesContainer';
    // After a reload in a browser it may not lie below.
    if ((await save(given)) && navigation.isFocused())
      navigation.dispatch(StackActions.popTo(start));
  };
  const close = async (given: ProfileEdits) => {
    if (params?.saveOnClose) {
      // What fails stays on the page alone: kept beside the record, it would go out with another change.
      const saved = saveAnswers(given).finally(() => actions().forgetEdits(given));
      if (!(await waitFor(() => saved))) return;
      void QVAnalytics.trackUserProfileWithAnalytics(member());
      await QVDeepLinks.handleDeepLink(appEvents.REFRESH_YOUR_PROFILE);
    }
    if (navigation.isFocused()) navigation.goBack();
  };
  const leadOn = async (from: string, given: ProfileEdits) => {
    if (step.run === 'completeProfile' && !(await save(given))) return;
    if (navigation.isFocused()) goToNext(params ?? {}, from);
  };

  /** Keeps the answer first. One press counts until all is done, or has failed and can be pressed again. */
  const answerAnd = async (from: string, then: (given: ProfileEdits) => unknown) => {
    if (isBusy.current || !navigation.isFocused()) return;
    isBusy.current = true;
    Keyboard.dismiss();
    setIsWaiting(typeof answer === 'function');
    try {
      const given = typeof answer === 'function' ? await answer() : answer;
      setIsWaiting(false);
      if (!given) return;
      await keepAnswer(step.run, given);
      // Whoever has gone back meanwhile isn't led on.
      if (!navigation.isFocused()) return;
      onAnswered?.(from);
      await then(given);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      setIsWaiting(false);
      const message = params?.saveOnClose ? strings.errors.tryAgain : strings.labels.tryAgain;
      // As soon as the spinner has left.
      setTimeout(() => void QVAlerts.showAlert(strings.errors.editProfile, message), 0);
    } finally {
      isBusy.current = false;
    }
  };

  /** `from` names the button for analytics. */
  const goOn = async (from: string) => {
    if (beforeNext) {
      beforeNext();
      return;
    }
    await answerAnd(from, (given) => {
      if (step.isFinal) return endRun(given);
      return step.run === 'edit' ? close(given) : leadOn(from, given);
    });
  };

  const nextText = step.isFinal ? endText : strings.nav.next;
  useFormHeader({
    title,
    buttonText: step.run === 'edit' ? strings.nav.done : nextText,
    isButtonDisabled: !isHeaderReady,
    onPressButton: () => void goOn(NEXT_BUTTON),
    buttonTestID: headerTestId,
    isBackHidden: step.isBackHidden && !isBackShown,
  });

  return { step, nextText, goOn, saveAndExit: () => answerAnd(CTA_BUTTON, endRun), isWaiting };
}
