import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { isNetworkFailure } from '@/platform/request';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { PhoneVerificationRouteParams } from '@/services/navigation/routeParams';
import { detailsOf, messageOf, showFailure } from '@/services/onboarding/showFailure';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import type { CodeBoxesHandle } from './CodeBoxes';
import { finishVerification } from './finishVerification';
import { CODE_LENGTH, isWhole, noDigits, withText } from './textedCode';

const { ERROR_TYPES, ONBOARDING, USER } = analyticsEvents;
const MOST_TRIES = 4;
/** How long the note about a new code shows. Until then no other one is sent. */
const NOTE_TIME = 2000;

function reportVerified(): void {
  QVAnalytics.event(USER.PHONE_VERIFIED);
  QVAnalytics.trackIterableEvent(USER.PHONE_VERIFIED);
  QVAnalytics.setUserProperties({ [USER.PHONE_VERIFIED]: true });
}

/** The phone that is being verified: a sign-in brings its own, else it is the one in the member's record. */
function phoneOf(params: PhoneVerificationRouteParams) {
  if (params.isSignInFlow) {
    const { countryDialingCode = '', phoneNumber = '', email = '' } = params;
    return [countryDialingCode, phoneNumber, email] as const;
  }
  const { phoneNumberCountryCodeNumber, phoneNumber, email } = member();
  return [phoneNumberCountryCodeNumber, phoneNumber, email] as const;
}

/** Takes a texted code digit by digit, has it verified as soon as it is whole, and goes on from there. */
export function useCodeVerification(
  params: PhoneVerificationRouteParams,
  boxes: RefObject<CodeBoxesHandle | null>,
) {
  const navigation = useNavigation();
  const { requestPhoneVerificationCode, setUserProfile, verifyPhoneVerificationCode } =
    useActions();
  const [digits, setDigits] = useState(noDigits);
  const [error, setError] = useState('');
  const [info, setInfo] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [isVerified, setIsVerified] = useState(false);
  /** Nobody could check the code, or what came after it has failed. */
  const [isCutShort, setIsCutShort] = useState(false);
  const [canResend, setCanResend] = useState(true);
  // These change more often than the page is drawn.
  const latest = useRef(noDigits);
  const isWorking = useRef(false);
  const isResending = useRef(false);
  const wasEdited = useRef(false);
  const wrongCodes = useRef(0);
  const noteTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
      clearTimeout(noteTimer.current);
    };
  }, []);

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
    const { code = '' } = detailsOf(failure);
    const isWrong = code === constants.API_CODE_PHONE_PASSCODE_VERIFICATION_FAILED;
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
    setError(messageOf(failure));
    setIsCutShort(isNetworkFailure(failure));
    boxes.current?.focus(CODE_LENGTH - 1);
  };

  const verify = async (code: string) => {
    if (isWorking.current || !navigation.isFocused()) return;
    isWorking.current = true;
    boxes.current?.blur();
    setError('');
    setIsBusy(true);
    try {
      await verifyPhoneVerificationCode(params.isSignInFlow === true, code, ...phoneOf(params));
    } catch (failure) {
      isWorking.current = false;
      setIsBusy(false);
      explainRefusal(failure);
      return;
    }
    // Whoever has gone back meanwhile is signed in all the same, but isn't led on in a sign-up.
    if (!params.isSignInFlow && !isThere.current) return;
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
  const retry = () => (isVerified ? goOn() : verify(latest.current.join('')));

  const resend = async () => {
    if (isResending.current) return;
    isResending.current = true;
    QVAnalytics.event(ONBOARDING.VERIFICATION_RESEND_CODE_TAPPED);
    try {
      await requestPhoneVerificationCode(...phoneOf(params));
    } catch (failure) {
      QVErrorTracker.notify(failure);
      showFailure(strings.errors.general, failure, { delay: 0 });
      isResending.current = false;
      return;
    }
    show(noDigits);
    setError('');
    setInfo(strings.signup.codeResent);
    boxes.current?.focus(0);
    noteTimer.current = setTimeout(() => {
      setInfo('');
      isResending.current = false;
    }, NOTE_TIME);
  };

  const canRetry = isCutShort && !isBusy && isWhole(digits);
  return { digits, error, info, isBusy, isVerified, canRetry, canResend, enter, resend, retry };
}
