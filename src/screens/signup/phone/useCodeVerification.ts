import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState, type RefObject } from 'react';
import { getErrorCode, explainFailure, mayHaveSucceeded, getFailureKind } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { observable, useObservable } from '@/platform/observable';
import { useIsMounted } from '@/platform/useIsMounted';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { PhoneVerificationRouteParams } from '@/services/navigation/routeParams';
import { showFailure } from '@/services/onboarding/showFailure';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import { AttemptCancelledError } from '@/store/signInAttempt';
import type { CodeBoxesHandle } from './CodeBoxes';
import { finishVerification, checkIfPhoneVerified } from './finishVerification';
import { CODE_LENGTH, isComplete, noDigits, withText, type CodeDigits } from './textedCode';

const { ERROR_TYPES, ONBOARDING, USER } = analyticsEvents;
const MAX_WRONG_CODES = 4;
const RESENT_NOTE_MS = 2000;

/**
 * `unchecked`: the code couldn't be checked, for example while offline. `signInExpired`: the password has to be entered again
 * before another code is accepted. `finishing`: the code was right and the next step is pending. `unfinished`: that step failed.
 */
type Status = 'editing' | 'checking' | 'unchecked' | 'signInExpired' | 'finishing' | 'unfinished';

interface Verification {
  status: Status;
  digits: CodeDigits;
  error: string;
  /** Status of "Resend code". Reset from `sent` to `idle` when the note about the new code disappears. */
  resendStatus: 'idle' | 'pending' | 'sent';
  isVoipNumber: boolean;
  hasTyped: boolean;
  submittedCode: string;
  /** A submitted code whose response was lost. It may have been right, and then can't be used again. */
  unconfirmedCode: string;
  wrongCodeCount: number;
}

const initialVerification: Verification = {
  status: 'editing',
  digits: noDigits,
  error: '',
  resendStatus: 'idle',
  isVoipNumber: false,
  hasTyped: false,
  submittedCode: '',
  unconfirmedCode: '',
  wrongCodeCount: 0,
};

const isVerified = ({ status }: Verification) => status === 'finishing' || status === 'unfinished';
const isLocked = (state: Verification) => state.status === 'checking' || isVerified(state);

const isWrongCode = (failure: unknown): boolean =>
  getErrorCode(failure) === constants.API_CODE_PHONE_PASSCODE_VERIFICATION_FAILED;

function trackVerified(): void {
  QVAnalytics.event(USER.PHONE_VERIFIED);
  QVAnalytics.trackIterableEvent(USER.PHONE_VERIFIED);
  QVAnalytics.setUserProperties({ [USER.PHONE_VERIFIED]: true });
}

/** Returns the phone to verify: from the params during a sign-in, otherwise from the member's record. */
function getPhone(params: PhoneVerificationRouteParams) {
  if (params.isSignInFlow) {
    const { countryDialingCode = '', phoneNumber = '', email = '' } = params;
    return { countryDialingCode, phoneNumber, emailAddress: email };
  }
  const { phoneNumberCountryCodeNumber, phoneNumber, email } = member();
  return { countryDialingCode: phoneNumberCountryCodeNumber, phoneNumber, emailAddress: email };
}

/** Verifies a texted code as soon as its last digit is entered, then continues with the next step. */
export function useCodeVerification(
  params: PhoneVerificationRouteParams,
  boxes: RefObject<CodeBoxesHandle | null>,
) {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const { requestPhoneVerificationCode, setUserProfile, verifyPhoneVerificationCode } =
    useActions();
  // Handlers read the current state from here: pasted or quickly typed digits arrive before the next render.
  const [verification] = useState(() => observable(initialVerification));
  const state = useObservable(verification);
  const update = (change: Partial<Verification>) =>
    verification.set({ ...verification.get(), ...change });

  const finish = async () => {
    update({ status: 'finishing' });
    if (!(await finishVerification(params, navigation))) update({ status: 'unfinished' });
  };

  const handleFailure = (failure: unknown) => {
    const code = getErrorCode(failure);
    const isWrong = isWrongCode(failure);
    const isVoipNumber = code === constants.API_CODE_VOIP_NUMBER;
    const wrongCodeCount = verification.get().wrongCodeCount + (isWrong ? 1 : 0);
    if (isWrong && wrongCodeCount >= MAX_WRONG_CODES) {
      const { general, tooManyCodeAttempts } = strings.errors;
      void QVAlerts.showAlert(general, tooManyCodeAttempts, () => navigation.goBack());
    }

    const errorType = isWrong ? ERROR_TYPES.INVALID_CODE : isVoipNumber && ERROR_TYPES.VOIP_NUMBER;
    QVAnalytics.event(ONBOARDING.VERIFICATION_ERROR, { Type: errorType || code });
    QVErrorTracker.notify(failure, {}, errorType ? 'info' : 'error');
    const isSignInExpired = params.isSignInFlow && getFailureKind(failure) === 'sessionEnded';
    update({
      status: mayHaveSucceeded(failure)
        ? 'unchecked'
        : isSignInExpired
          ? 'signInExpired'
          : 'editing',
      error: explainFailure(failure),
      wrongCodeCount,
      ...(isVoipNumber && { isVoipNumber }),
    });
    boxes.current?.focus(CODE_LENGTH - 1);
  };

  /**
   * Sends the code to the back end. Rejects if it is wrong or couldn't be checked. Each code works only once: if the first response
   * was lost, the retry may be refused although the code was right.
   */
  const check = async (passcode: string) => {
    const isSignIn = params.isSignInFlow === true;
    const submit = async () => {
      try {
        await verifyPhoneVerificationCode({ isSignIn, passcode, ...getPhone(params) });
      } catch (failure) {
        if (mayHaveSucceeded(failure) || failure instanceof AttemptCancelledError) {
          update({ unconfirmedCode: passcode });
        }
        throw failure;
      }
    };
    try {
      await retryOnce(submit);
    } catch (failure) {
      const wasPossiblyAccepted =
        isWrongCode(failure) && passcode === verification.get().unconfirmedCode;
      if (!wasPossiblyAccepted || !(await checkIfPhoneVerified(params))) throw failure;
    }
  };

  /** Checks a complete code, then continues with the next step. Does nothing if a check is pending or another page is in front. */
  const verify = async (code: string) => {
    if (isLocked(verification.get()) || !navigation.isFocused()) return;
    update({ status: 'checking', submittedCode: code, error: '' });
    boxes.current?.blur();
    try {
      await check(code);
    } catch (failure) {
      if (!(failure instanceof AttemptCancelledError)) {
        handleFailure(failure);
        return;
      }
      // Without `submittedCode`, `verifyUnchecked` checks this code again when the page gets the focus.
      update({ status: 'editing', submittedCode: '' });
      // The back end may still have accepted the code. Then the reloaded permissions show that the member is verified.
      if (params.forUnverifiedUser) checkIfPhoneVerified(params).catch(() => {});
      return;
    }
    update({ status: 'finishing' });
    trackVerified();
    await setUserProfile({ phoneNumberVerificationCode: code });
    await finish();
  };

  const enter = (index: number, text: string) => {
    const { digits, error, hasTyped } = verification.get();
    if (isLocked(verification.get())) return;
    if (!hasTyped) QVAnalytics.event(ONBOARDING.VERIFICATION_CODE_ENTERED);
    const editedDigits = withText(digits, index, text);
    const digit = editedDigits[index];
    const isFirstOrLast = index === 0 || index === CODE_LENGTH - 1;
    // After an error, all boxes are full and the last one has the focus. A digit that is typed there or in the first box starts a new
    // code. Otherwise, each typed digit would submit a complete code and cost an attempt.
    const startsNewCode =
      error && digit && isFirstOrLast && isComplete(digits) && text.length < CODE_LENGTH;
    const newDigits = startsNewCode ? withText(noDigits, 0, digit) : editedDigits;
    update({ digits: newDigits, hasTyped: true });
    if (startsNewCode) boxes.current?.focus(1);
    if (isComplete(newDigits)) void verify(newDigits.join(''));
    else update({ error: '' });
  };

  /**
   * Verifies a complete code that wasn't checked yet: it was pasted while another page was in front, or leaving this page has
   * cancelled its check.
   */
  const verifyUnchecked = useEffectEvent(() => {
    const { digits, submittedCode } = verification.get();
    const code = digits.join('');
    if (isComplete(digits) && code !== submittedCode) void verify(code);
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    // Every page change cancels the pending sign-in attempt, but only after this effect (see `QVNavigation`). A check that starts now
    // would be cancelled too.
    const timer = setTimeout(verifyUnchecked, 0);
    return () => clearTimeout(timer);
  }, [isFocused]);

  const retry = () => (isVerified(state) ? finish() : verify(verification.get().digits.join('')));

  const resend = async () => {
    if (verification.get().resendStatus !== 'idle') return;
    update({ resendStatus: 'pending' });
    QVAnalytics.event(ONBOARDING.VERIFICATION_RESEND_CODE_TAPPED);
    const { digits } = verification.get();
    try {
      const { countryDialingCode, phoneNumber, emailAddress } = getPhone(params);
      await requestPhoneVerificationCode(countryDialingCode, phoneNumber, emailAddress);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // Show no error if the member has left the page, or if they are already submitting the previous code.
      const shouldShowError =
        isMounted() && navigation.isFocused() && !isLocked(verification.get());
      if (shouldShowError) showFailure(strings.errors.general, failure, { delay: 0 });
      update({ resendStatus: 'idle' });
      return;
    }
    update({ resendStatus: 'sent' });
    // Clear the boxes, unless the member has entered digits meanwhile.
    if (verification.get().digits === digits && !isLocked(verification.get())) {
      update({ digits: noDigits, error: '' });
      boxes.current?.focus(0);
    }
  };
  const isNoteVisible = state.resendStatus === 'sent';
  useEffect(() => {
    if (!isNoteVisible) return undefined;
    const timer = setTimeout(
      () => verification.set({ ...verification.get(), resendStatus: 'idle' }),
      RESENT_NOTE_MS,
    );
    return () => clearTimeout(timer);
  }, [isNoteVisible, verification]);

  const { status, digits, error } = state;
  return {
    digits,
    error,
    info: isNoteVisible ? strings.signup.codeResent : '',
    isBusy: status === 'checking' || status === 'finishing',
    isVerified: isVerified(state),
    isSignInExpired: status === 'signInExpired',
    canRetry: (status === 'unchecked' || status === 'unfinished') && isComplete(digits),
    canResend: !state.isVoipNumber && !isVerified(state) && status !== 'signInExpired',
    enter,
    resend,
    retry,
  };
}
