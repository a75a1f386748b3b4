import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { codeOf, explain, isUncertain, kindOf } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useIsHere } from '@/platform/useIsHere';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { PhoneVerificationRouteParams } from '@/services/navigation/routeParams';
import { showFailure } from '@/services/onboarding/showFailure';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import { AttemptOver } from '@/store/attempt';
import type { CodeBoxesHandle } from './CodeBoxes';
import { finishVerification, isProven } from './finishVerification';
import { CODE_LENGTH, isWhole, noDigits, withText } from './textedCode';

const { ERROR_TYPES, ONBOARDING, USER } = analyticsEvents;
const MOST_TRIES = 4;
/** How long the note about a new code shows. Until then no other one is sent. */
const NOTE_TIME = 2000;

const isWrongCode = (failure: unknown): boolean =>
  codeOf(failure) === constants.API_CODE_PHONE_PASSCODE_VERIFICATION_FAILED;

function reportVerified(): void {
  QVAnalytics.event(USER.PHONE_VERIFIED);
  QVAnalytics.trackIterableEvent(USER.PHONE_VERIFIED);
  QVAnalytics.setUserProperties({ [USER.PHONE_VERIFIED]: true });
}

/** The phone that is being verified: a sign-in brings its own, else it is the one in the member's record. */
function phoneOf(params: PhoneVerificationRouteParams) {
  if (params.isSignInFlow) {
    const { countryDialingCode = '', phoneNumber = '', email = '' } = params;
    return { countryDialingCode, phoneNumber, emailAddress: email };
  }
  const { phoneNumberCountryCodeNumber, phoneNumber, email } = member();
  return { countryDialingCode: phoneNumberCountryCodeNumber, phoneNumber, emailAddress: email };
}

/** Takes a texted code digit by digit, has it verified as soon as it is whole, and goes on from there. */
export function useCodeVerification(
  params: PhoneVerificationRouteParams,
  boxes: RefObject<CodeBoxesHandle | null>,
) {
  const navigation = useNavigation();
  const isHere = useIsHere();
  const { requestPhoneVerificationCode, setUserProfile, verifyPhoneVerificationCode } =
    useActions();
  const [digits, setDigits] = useState(noDigits);
  const [error, setError] = useState('');
  const [info, setInfo] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [isVerified, setIsVerified] = useState(false);
  /** Nobody could check the code, or what came after it has failed. */
  const [isCutShort, setIsCutShort] = useState(false);
  /** The password has to be proven again before another code counts. */
  const [isSignInOver, setIsSignInOver] = useState(false);
  const [canResend, setCanResend] = useState(true);
  // These change more often than the page is drawn.
  const latest = useRef(noDigits);
  const checked = useRef('');
  const isWorking = useRef(false);
  const isResending = useRef(false);
  const wasEdited = useRef(false);
  const wrongCodes = useRef(0);
  /** The code that was sent without an answer. */
  const unanswered = useRef('');
  const noteTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(noteTimer.current), []);

  const show = (next: typeof noDigits) => {
    latest.current = next;
    setDigits(next);
  };

  const goOn = async () => {
    setIsBusy(true);
    if (await finishVerification(params, navigation)) return;
    setIsBusy(false);
    setIsCutShort(true);
  };

  const explainRefusal = (failure: unknown) => {
    const code = codeOf(failure);
    const isWrong = isWrongCode(failure);
    const isInternetPhone = code === constants.API_CODE_VOIP_NUMBER;
    if (isWrong) wrongCodes.current += 1;
    if (isWrong && wrongCodes.current >= MOST_TRIES) {
      const { general, tooManyCodeAttempts } = strings.errors;
      void QVAlerts.showAlert(general, tooManyCodeAttempts, () => navigation.goBack());
    }
    if (isInternetPhone) setCanResend(false);

    const refusal = isWrong ? ERROR_TYPES.INVALID_CODE : isInternetPhone && ERROR_TYPES.VOIP_NUMBER;
    QVAnalytics.event(ONBOARDING.VERIFICATION_ERROR, { Type: refusal || code });
    QVErrorTracker.notify(failure, {}, refusal ? 'info' : 'error');
    setError(explain(failure));
    setIsCutShort(isUncertain(failure));
    setIsSignInOver(params.isSignInFlow === true && kindOf(failure) === 'sessionEnded');
    boxes.current?.focus(CODE_LENGTH - 1);
  };

  /** A code counts once: the second time it may be refused because it was right the first time. */
  const check = async (passcode: string) => {
    const isSignIn = params.isSignInFlow === true;
    const ask = async () => {
      try {
        await verifyPhoneVerificationCode({ isSignIn, passcode, ...phoneOf(params) });
      } catch (failure) {
        if (isUncertain(failure) || failure instanceof AttemptOver) unanswered.current = passcode;
        throw failure;
      }
    };
    try {
      await askTwice(ask);
    } catch (failure) {
      const mayBeUsed = isWrongCode(failure) && passcode === unanswered.current;
      if (!mayBeUsed || !(await isProven(params))) throw failure;
    }
  };

  const verify = async (code: string) => {
    if (isWorking.current || !navigation.isFocused()) return;
    isWorking.current = true;
    checked.current = code;
    boxes.current?.blur();
    setError('');
    setIsBusy(true);
    try {
      await check(code);
    } catch (failure) {
      isWorking.current = false;
      setIsBusy(false);
      if (!(failure instanceof AttemptOver)) {
        explainRefusal(failure);
        return;
      }
      checked.current = ''; // whoever comes back to the page learns what became of it
      // Whoever doesn't may be a verified member all the same.
      if (params.forUnverifiedUser) isProven(params).catch(() => {});
      return;
    }
    setIsVerified(true);
    reportVerified();
    await setUserProfile({ phoneNumberVerificationCode: code });
    await goOn();
  };

  const enter = (position: number, text: string) => {
    if (isWorking.current) return;
    if (!wasEdited.current) QVAnalytics.event(ONBOARDING.VERIFICATION_CODE_ENTERED);
    wasEdited.current = true;
    const next = withText(latest.current, position, text);
    const digit = next[position];
    const isAtEnd = position === 0 || position === CODE_LENGTH - 1;
    // Whoever types over either end of a refused code types the whole code again: each digit would cost a try.
    if (error && digit && isAtEnd && isWhole(latest.current) && text.length < CODE_LENGTH) {
      show(withText(noDigits, 0, digit));
      boxes.current?.focus(1);
    } else show(next);
    if (isWhole(latest.current)) void verify(latest.current.join(''));
    else setError('');
  };
  /** A code that was copied while another page was in front waits for this one. */
  const checkWaiting = useEffectEvent(() => {
    const code = latest.current.join('');
    if (isWhole(latest.current) && code !== checked.current) void verify(code);
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const timer = setTimeout(checkWaiting, 0); // the way back itself ends what was begun before it
    return () => clearTimeout(timer);
  }, [isFocused]);

  const retry = () => (isVerified ? goOn() : verify(latest.current.join('')));

  const resend = async () => {
    if (isResending.current) return;
    isResending.current = true;
    QVAnalytics.event(ONBOARDING.VERIFICATION_RESEND_CODE_TAPPED);
    const former = latest.current;
    try {
      const { countryDialingCode, phoneNumber, emailAddress } = phoneOf(params);
      await requestPhoneVerificationCode(countryDialingCode, phoneNumber, emailAddress);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // Whoever has left, or has a code all the same, needs no other one.
      const isWaited = isHere() && navigation.isFocused() && !isWorking.current;
      if (isWaited) showFailure(strings.errors.general, failure, { delay: 0 });
      isResending.current = false;
      return;
    }
    setInfo(strings.signup.codeResent);
    // What was typed meanwhile stays.
    if (latest.current === former && !isWorking.current) {
      show(noDigits);
      setError('');
      boxes.current?.focus(0);
    }
    noteTimer.current = setTimeout(() => {
      setInfo('');
      isResending.current = false;
    }, NOTE_TIME);
  };

  const canRetry = isCutShort && !isBusy && isWhole(digits);
  return {
    digits,
    error,
    info,
    isBusy,
    isVerified,
    isSignInOver,
    canRetry,
    canResend: canResend && !isVerified && !isSignInOver,
    enter,
    resend,
    retry,
  };
}
