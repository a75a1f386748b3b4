import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { getErrorCode } from '@/lib/failures';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { signInIfAccountExists } from '@/services/onboarding/finishSignUp';
import { goToNext, getQuestionStep } from '@/services/questions/questionnaire';
import { useActions, useAppSelector } from '@/store';
import { explainUnsentCode } from './explainUnsentCode';
import { checkIfPhoneVerified, type VerificationRoute } from './finishVerification';
import { PhoneNumberField } from './PhoneNumberField';
import { extractDigits, toInternationalNumber } from './phoneNumbers';
import { useReturnOnceVerified } from './useReturnOnceVerified';

const { MP_ACTIONS, ONBOARDING } = analyticsEvents;
const { CTA_BUTTON, NEXT_BUTTON } = MP_ACTIONS.FROM;

/**
 * Handles a number that the back end has rejected as already in use. The user may have verified it themselves, in an earlier attempt
 * whose response was lost. During a sign-up, this signs in to the account that was created then. For a signed-in member, it reloads
 * their permissions, and `useReturnOnceVerified` leaves the page. Returns false if neither applies: the caller then shows the error.
 */
async function resumeIfOwnNumber(failure: unknown, isSignedIn: boolean): Promise<boolean> {
  if (getErrorCode(failure) !== constants.API_CODE_PHONE_NUMBER_IN_USE) return false;
  try {
    return isSignedIn
      ? await checkIfPhoneVerified({ forUnverifiedUser: isSignedIn })
      : (await signInIfAccountExists()) !== undefined;
  } catch {
    return false;
  }
}

/**
 * Page for entering a phone number, which then receives a code by text message. The code is entered on the next page,
 * `PhoneVerificationCodeVerifyContainer`. The route and its parameters say what the verification is for: a sign-up, the second
 * factor of a sign-in, or a member who is signed in, but not verified.
 */
export function PhoneVerificationCodeInputContainer() {
  const navigation = useNavigation();
  const { name, params } = useRoute<VerificationRoute>();
  const { onboardingIndex, from, email, phoneVerificationPath: callerKey } = params ?? {};
  const isSignInFlow = params?.isSignInFlow === true;
  // Use the route's name, because a URL in a browser may lack the parameters.
  const isSignedIn = name === 'PhoneVerificationCodeInputForUnverified';
  // A sign-up whose first verification has expired.
  const isRepeated = params?.modal === true;

  const { requestPhoneVerificationCode, setUserProfile } = useActions();
  const user = useAppSelector((state) => state.user);
  const [country, setCountry] = useState({
    code: user.phoneNumberCountryCode || constants.US_COUNTRY_CODE,
    dialingCode: user.phoneNumberCountryCodeNumber || constants.US_COUNTRY_CODE_NUMBER,
  });
  /** As typed or filled in. A number with a dialing code may be entered before its country is selected. */
  const [enteredText, setEnteredText] = useState(user.phoneNumber);
  const enteredNumber = extractDigits(enteredText, country);
  const phoneNumber = toInternationalNumber(enteredNumber, country.code);
  const [isBusy, setIsBusy] = useState(false);
  const wasEdited = useRef(false);

  useReturnOnceVerified(isSignedIn, callerKey);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(ONBOARDING.VERIFICATION_WELCOME_VIEWED);
    QVAnalytics.event(ONBOARDING.VERIFICATION_WELCOME_VIEWED, { from });
  }, [from]);

  const onChangeText = (text: string) => {
    setEnteredText(text);
    if (!wasEdited.current) QVAnalytics.event(ONBOARDING.VERIFICATION_PHONE_ENTERED);
    wasEdited.current = true;
  };

  const openNextPage = async (source: string) => {
    if (isSignInFlow) {
      const phone = { phoneNumber, countryDialingCode: country.dialingCode };
      goTo('PhoneVerificationCodeVerifyContainer', { isSignInFlow, ...phone, email });
      return;
    }
    await setUserProfile({
      phoneNumber,
      phoneNumberCountryCode: country.code,
      phoneNumberCountryCodeNumber: country.dialingCode,
    });
    if (isSignedIn) {
      const details = {
        forUnverifiedUser: isSignedIn,
        phoneVerificationPath: callerKey,
        from: source,
      };
      goTo('PhoneVerificationCodeVerifyForUnverified', details);
    } else if (!goToNext({ onboardingIndex }, source)) {
      // There is no next step outside the sign-up questionnaire, such as in a repeated verification.
      if (isRepeated) goTo('PhoneVerificationCodeVerifyModal', { modal: isRepeated, from: source });
      else goTo('PhoneVerificationCodeVerifyContainer', { from: source });
    }
  };

  const onPressNext = async (source: string) => {
    if (isBusy || !phoneNumber) return;
    Keyboard.dismiss();
    setIsBusy(true);
    try {
      // `email` is only set during a sign-in. It identifies the account that the number belongs to.
      await requestPhoneVerificationCode(country.dialingCode, phoneNumber, email);
      // Don't navigate if the user has left the page.
      if (navigation.isFocused()) await openNextPage(source);
    } catch (failure) {
      const isResumed = navigation.isFocused() && (await resumeIfOwnNumber(failure, isSignedIn));
      if (!isResumed && navigation.isFocused())
        await explainUnsentCode(failure, {
          isSignInFlow,
          isSignedIn,
          leave: () => navigation.goBack(),
        });
    }
    setIsBusy(false);
  };

  useFormHeader({
    title: strings.profile.yourPhoneNumberNavTitle,
    buttonText: strings.nav.next,
    isButtonDisabled: !phoneNumber,
    onPressButton: () => void onPressNext(NEXT_BUTTON),
    isBackHidden: isRepeated || (!isSignedIn && getQuestionStep({ onboardingIndex }).isBackHidden),
  });

  return (
    <>
      <FormPage
        heading={
          <QVFormHeaderText {...qvTestID(testIds.PHONE_INPUT_QUESTION)}>
            {strings.profile.pleaseVerifyYourAccount}
          </QVFormHeaderText>
        }
        intro={strings.profile.keepCommunitySafe}
        buttons={
          <FormButton
            text={strings.labels.next}
            isComplete={phoneNumber !== ''}
            onPress={() => void onPressNext(CTA_BUTTON)}
            {...qvTestID(testIds.CTA_NEXT_BUTTON)}
          />
        }
      >
        <PhoneNumberField
          countryCode={country.code}
          countryCodeNumber={country.dialingCode}
          phoneNumber={enteredNumber}
          onChangeText={onChangeText}
          onChangeCountry={({ code, countryDialingCode }) =>
            setCountry({ code, dialingCode: String(countryDialingCode) })
          }
          onSubmit={() => void onPressNext(CTA_BUTTON)}
        />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}
