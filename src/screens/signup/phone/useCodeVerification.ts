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
import { finishVerification, isPhoneVerified } from './finishVerification';
import { CODE_LENGTH, isComplete, noDigits, withText, type CodeDigits } from './textedCode';

const { ERROR_TYPES, ONBOARDING, USER } = analyticsEvents;
const MAX_WRONG_CODES = 4;
const RESENT_NOTE_MS = 2000;

/**
 * `unchecked`: nobody could check the code, for example while offline. `signInExpired`: the password has to be entered again
 * before another code counts. `finishing`: the code was right and the next step is pending. `unfinished`: that step failed.
 */
type Status = 'editing' | 'checking' | 'unchecked' | 'signInExpired' | 'finishing' | 'unfinished';

interface Verification {
  status: Status;
  digits: CodeDigits;
  error: string;
  /** No other code is sent until the note about a new one disappears. */
  resend: 'idle' | 'pending' | 'sent';
  isInternetPhone: boolean;
  hasTyped: boolean;
  submittedCode: string;
  /** A submitted code whose response was lost: it may have been used up. */
  unconfirmedCode: string;
  wrongCodes: number;
}

const initial: Verification = {
  status: 'editing',
  digits: noDigits,
  error: '',
  resend: 'idle',
  isInternetPhone: false,
  hasTyped: false,
  submittedCode: '',
  unconfirmedCode: '',
  wrongCodes: 0,
};

const isVerified = ({ status }: Verification) => status === 'finishing' || status === 'unfinished';
const isLocked = (state: Verification) => state.status === 'checking' || isVerified(state);

const isWrongCode = (failure: unknown): boolean =>
  getErrorCode(failure) === constants.API_CODE_PHONE_PASSCODE_VERIFICATION_FAILED;

function reportVerified(): void {
  QVAnalytics.event(USER.PHONE_VERIFIED);
  QVAnalytics.trackIterableEvent(USER.PHONE_VERIFIED);
  QVAnalytics.setUserProperties({ [USER.PHONE_VERIFIED]: true });
}

/** Returns the phone to verify: from the params during a sign-in, otherwise from the member's record. */
function phoneOf(params: PhoneVerificationRouteParams) {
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
  // Pasted or quickly typed digits arrive before the next render, so they are read from here.
  const [verification] = useState(() => observable(initial));
  const state = useObservable(verification);
  const update = (change: Partial<Verification>) =>
    verification.set({ ...verification.get(), ...change });

  const finish = async () => {
    update({ status: 'finishing' });
    if (!(await finishVerification(params, navigation))) update({ status: 'unfinished' });
  };

  const handleRefusal = (failure: unknown) => {
    const code = getErrorCode(failure);
    const isWrong = isWrongCode(failure);
    const isInternetPhone = code === constants.API_CODE_VOIP_NUMBER;
    const wrongCodes = verification.get().wrongCodes + (isWrong ? 1 : 0);
    if (isWrong && wrongCodes >= MAX_WRONG_CODES) {
      const { general, tooManyCodeAttempts } = strings.errors;
      void QVAlerts.showAlert(general, tooManyCodeAttempts, () => navigation.goBack());
    }

    const refusal = isWrong ? ERROR_TYPES.INVALID_CODE : isInternetPhone && ERROR_TYPES.VOIP_NUMBER;
    QVAnalytics.event(ONBOARDING.VERIFICATION_ERROR, { Type: refusal || code });
    QVErrorTracker.notify(failure, {}, refusal ? 'info' : 'error');
    const isSignInExpired = params.isSignInFlow && getFailureKind(failure) === 'sessionEnded';
    update({
      status: mayHaveSucceeded(failure)
        ? 'unchecked'
        : isSignInExpired
          ? 'signInExpired'
          : 'editing',
      error: explainFailure(failure),
      wrongCodes,
      ...(isInternetPhone && { isInternetPhone }),
    });
    boxes.current?.focus(CODE_LENGTH - 1);
  };

  /** A code can be used once. If the response was lost, the retry may be refused because the code was right. */
  const check = async (passcode: string) => {
    const isSignIn = params.isSignInFlow === true;
    const submit = async () => {
      try {
        await verifyPhoneVerificationCode({ isSignIn, passcode, ...phoneOf(params) });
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
      const mayBeUsed = isWrongCode(failure) && passcode === verification.get().unconfirmedCode;
      if (!mayBeUsed || !(await isPhoneVerified(params))) throw failure;
    }
  };

  const verify = async (code: string) => {
    if (isLocked(verification.get()) || !navigation.isFocused()) return;
    update({ status: 'checking', submittedCode: code, error: '' });
    boxes.current?.blur();
    try {
      await check(code);
    } catch (failure) {
      if (!(failure instanceof AttemptCancelledError)) {
        handleRefusal(failure);
        return;
      }
      update({ status: 'editing', submittedCode: '' }); // checked again if the page is opened again
      // The code may have been right although the member has left the page.
      if (params.forUnverifiedUser) isPhoneVerified(params).catch(() => {});
      return;
    }
    update({ status: 'finishing' });
    reportVerified();
    await setUserProfile({ phoneNumberVerificationCode: code });
    await finish();
  };

  const enter = (index: number, text: string) => {
    const { digits, error, hasTyped } = verification.get();
    if (isLocked(verification.get())) return;
    if (!hasTyped) QVAnalytics.event(ONBOARDING.VERIFICATION_CODE_ENTERED);
    const edited = withText(digits, index, text);
    const digit = edited[index];
    const isAtEnd = index === 0 || index === CODE_LENGTH - 1;
    // Typing over the first or last digit of a refused code starts a new code: otherwise each digit would cost an attempt.
    const startsNewCode =
      error && digit && isAtEnd && isComplete(digits) && text.length < CODE_LENGTH;
    const next = startsNewCode ? withText(noDigits, 0, digit) : edited;
    update({ digits: next, hasTyped: true });
    if (startsNewCode) boxes.current?.focus(1);
    if (isComplete(next)) void verify(next.join(''));
    else update({ error: '' });
  };

  /** Verifies a code that was pasted while another page was in front. */
  const verifyPasted = useEffectEvent(() => {
    const { digits, submittedCode } = verification.get();
    const code = digits.join('');
    if (isComplete(digits) && code !== submittedCode) void verify(code);
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const timer = setTimeout(verifyPasted, 0); // navigating back ends the attempt that was pending
    return () => clearTimeout(timer);
  }, [isFocused]);

  const retry = () => (isVerified(state) ? finish() : verify(verification.get().digits.join('')));

  const resend = async () => {
    if (verification.get().resend !== 'idle') return;
    update({ resend: 'pending' });
    QVAnalytics.event(ONBOARDING.VERIFICATION_RESEND_CODE_TAPPED);
    const { digits } = verification.get();
    try {
      const { countryDialingCode, phoneNumber, emailAddress } = phoneOf(params);
      await requestPhoneVerificationCode(countryDialingCode, phoneNumber, emailAddress);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // Say nothing if the page was left, or if the first code arrived after all.
      const isNeeded = isMounted() && navigation.isFocused() && !isLocked(verification.get());
      if (isNeeded) showFailure(strings.errors.general, failure, { delay: 0 });
      update({ resend: 'idle' });
      return;
    }
    update({ resend: 'sent' });
    // Digits that were entered meanwhile stay.
    if (verification.get().digits === digits && !isLocked(verification.get())) {
      update({ digits: noDigits, error: '' });
      boxes.current?.focus(0);
    }
  };
  const isNoteVisible = state.resend === 'sent';
  useEffect(() => {
    if (!isNoteVisible) return undefined;
    const timer = setTimeout(
      () => verification.set({ ...verification.get(), resend: 'idle' }),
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
    isSignInOver: status === 'signInExpired',
    canRetry: (status === 'unchecked' || status === 'unfinished') && isComplete(digits),
    canResend: !state.isInternetPhone && !isVerified(state) && status !== 'signInExpired',
    enter,
    resend,
    retry,
  };
}
