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
import { isUnchanged, storeAnswer } from '@/services/questions/profileEdits';
import { goToNext, getQuestionStep, type QuestionStep } from '@/services/questions/questionnaire';
import { saveAnswers, saveProgress } from '@/services/questions/saveAnswers';
import { actions, member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

export type QuestionProps = {
  /** Title of the header. */
  title: string;
  /**
   * Fields of the member's record to store. A function is called when the member continues. If it returns undefined, the page
   * stays open.
   */
  answer: ProfileEdits | (() => Promise<ProfileEdits | undefined>);
  /**
   * Whether the header's button can be tapped. Pass false while the answer is invalid. May be true while the "Next" button below
   * the question is disabled: some optional questions can only be skipped with the header's button.
   */
  isHeaderButtonEnabled?: boolean;
  headerTestId?: string;
  /** Sent when the page opens, except in the profile editor. */
  analytics?: {
    screenView?: string;
    breadcrumb?: string;
    event?: EventName<{ from?: string | null }>;
    /** Whether the event contains the button that led here. True by default. */
    eventHasSource?: boolean;
  };

  /** Button text on the last question of a questionnaire. */
  finishText?: string;
  /** Shows the Back button even if the list of steps hides it. */
  isBackShown?: boolean;

  /** Replaces the action of "Next" while the page has more to show. */
  overrideNext?: () => void;
  /**
   * Called when the answer is stored, before it is sent and the next step is determined. The callback may enable or disable later
   * steps. `from` is the name of the pressed button in analytics. If a link has opened the question, this is only called once the
   * answer has been saved.
   */
  onAnswered?: (from: string) => void;
};

const { NEXT_BUTTON, CTA_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

const useStepParams = (): ProfileStepParams | undefined =>
  useRoute<RouteProp<Record<string, ProfileStepParams | undefined>>>().params;

/**
 * Returns the questionnaire that this page was opened in, and its step. Most pages are part of several questionnaires, whatever their
 * name says: `SignUpTreatmentContainer` is also in the profile editor.
 */
export const useQuestionStep = (): QuestionStep => getQuestionStep(useStepParams());

/**
 * Logic that all questions about the member share: the header with its button, storing and saving the answer, and the navigation
 * after it. `QuestionPage` renders the rest.
 */
export function useQuestion({
  title,
  answer,
  isHeaderButtonEnabled = true,
  headerTestId = testIds.CTA_NEXT_BUTTON_HEADER,
  analytics = {},
  finishText = strings.labels.finish,
  isBackShown = false,
  overrideNext,
  onAnswered,
}: QuestionProps) {
  const navigation = useNavigation();
  const params = useStepParams();
  const step = getQuestionStep(params);
  const isSubmitting = useRef(false);
  const [isPending, setIsPending] = useState(false);

  const trackView = useEffectEvent(() => {
    if (step.questionnaire === 'edit') return;
    const { screenView, breadcrumb, event, eventHasSource = true } = analytics;
    if (screenView) QVFirebaseAnalytics.trackScreenView(screenView);
    if (breadcrumb) QVErrorTracker.leaveBreadcrumb(breadcrumb);
    if (event) QVAnalytics.event(event, eventHasSource ? { from: params?.from } : {});
  });
  useEffect(() => trackView(), []);

  const withSpinner = async <Result>(task: () => Result) => {
    setIsPending(true);
    const result = await task();
    setIsPending(false);
    return result;
  };

  /**
   * Without an argument, `saveProgress` saves all answers that aren't saved yet. The complete-profile questionnaire saves each
   * answer at once, so any other unsaved ones are left over from another questionnaire: it only saves this one.
   */
  const save = (edits: ProfileEdits) =>
    withSpinner(() => saveProgress(step.questionnaire === 'completeProfile' ? edits : undefined));
  const finishQuestionnaire = async (edits: ProfileEdits) => {
    const startScreen =
      step.questionnaire === 'moreInfo' ? 'YourProfileModal' : 'MessagesContainer';
    // After a browser reload, the start screen may be missing in the stack. `popTo` then adds it.
    if ((await save(edits)) && navigation.isFocused())
      navigation.dispatch(StackActions.popTo(startScreen));
  };
  const closeEditedQuestion = async (from: string, edits: ProfileEdits) => {
    // A link has opened this question without the profile editor, so the answer must be saved here.
    if (params?.saveOnClose) {
      if (!isUnchanged(edits)) {
        // Discard the edits even if saving fails: otherwise a later change would save them too. The page still shows them.
        const savePromise = saveAnswers(edits).finally(() => actions().forgetEdits(edits));
        if (!(await withSpinner(() => savePromise))) return;
      }
      onAnswered?.(from);
      void QVAnalytics.trackUserProfileWithAnalytics(member());
      await QVDeepLinks.handleDeepLink(appEvents.REFRESH_YOUR_PROFILE);
    }
    if (navigation.isFocused()) navigation.goBack();
  };
  const openNextQuestion = async (from: string, edits: ProfileEdits) => {
    if (step.questionnaire === 'completeProfile' && !(await save(edits))) return;
    if (navigation.isFocused()) goToNext(params ?? {}, from);
  };

  /** Stores the answer, then continues. Ignores further taps until that has finished or failed. */
  const submitAnswer = async (from: string, proceed: (edits: ProfileEdits) => unknown) => {
    if (isSubmitting.current || !navigation.isFocused()) return;
    isSubmitting.current = true;
    Keyboard.dismiss();
    setIsPending(typeof answer === 'function');
    try {
      const edits = typeof answer === 'function' ? await answer() : answer;
      setIsPending(false);
      if (!edits) return;
      await storeAnswer(step.questionnaire, edits);
      // Don't navigate if the member has left the page.
      if (!navigation.isFocused()) return;
      if (!params?.saveOnClose) onAnswered?.(from);
      await proceed(edits);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      setIsPending(false);
      const message = params?.saveOnClose ? strings.errors.tryAgain : strings.labels.tryAgain;
      // Let the spinner disappear first.
      setTimeout(() => void QVAlerts.showAlert(strings.errors.editProfile, message), 0);
    } finally {
      isSubmitting.current = false;
    }
  };

  /** `from` is the button's name in analytics. */
  const goNext = async (from: string) => {
    if (overrideNext) {
      overrideNext();
      return;
    }
    await submitAnswer(from, (edits) => {
      if (step.isFinal) return finishQuestionnaire(edits);
      return step.questionnaire === 'edit'
        ? closeEditedQuestion(from, edits)
        : openNextQuestion(from, edits);
    });
  };

  const nextText = step.isFinal ? finishText : strings.nav.next;
  useFormHeader({
    title,
    buttonText: step.questionnaire === 'edit' ? strings.nav.done : nextText,
    isButtonDisabled: !isHeaderButtonEnabled,
    onPressButton: () => void goNext(NEXT_BUTTON),
    buttonTestID: headerTestId,
    isBackHidden: step.isBackHidden && !isBackShown,
  });

  return {
    step,
    nextText,
    goNext,
    saveAndExit: () => submitAnswer(CTA_BUTTON, finishQuestionnaire),
    isPending,
  };
}
