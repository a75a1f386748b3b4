import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { codeOf } from '@/lib/failures';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { enterOwnAccount } from '@/services/onboarding/finishSignUp';
import { goToNext, questionStep } from '@/services/questions/questionRun';
import { useActions, useAppSelector } from '@/store';
import { explainUnsentCode } from './explainUnsentCode';
import { isProven, type VerificationRoute } from './finishVerification';
import { PhoneNumberField } from './PhoneNumberField';
import { digitsOf, internationalNumber } from './phoneNumbers';
import { useReturnOnceVerified } from './useReturnOnceVerified';

const { MP_ACTIONS, ONBOARDING } = analyticsEvents;
const { CTA_BUTTON, NEXT_BUTTON } = MP_ACTIONS.FROM;

/**
 * The number may be in use by the one who asks: the code was right, but nobody heard of it. Then it goes on from there, with
 * the account that this sign-up has made or with a member who is a verified one now.
 */
async function isOwnNumber(failure: unknown, forUnverifiedUser: boolean): Promise<boolean> {
  if (codeOf(failure) !== constants.API_CODE_PHONE_NUMBER_IN_USE) return false;
  try {
    return forUnverifiedUser
      ? await isProven({ forUnverifiedUser })
      : (await enterOwnAccount()) !== undefined;
  } catch {
    return false;
  }
}

/**
 * Has a code texted to a phone. A sign-up step, the second factor of a sign-in, the proof of a member who hasn't given
 * one yet, or a repeated proof (`modal`): the parameters decide.
 */
export function PhoneVerificationCodeInputContainer() {
  const navigation = useNavigation();
  const { name, params } = useRoute<VerificationRoute>();
  const { onboardingIndex, from, email, phoneVerificationPath } = params ?? {};
  const isSignInFlow = params?.isSignInFlow === true;
  // A browser's address may come without its parameters.
  const forUnverifiedUser = name === 'PhoneVerificationCodeInputForUnverified';
  const modal = params?.modal === true;

  const { requestPhoneVerificationCode, setUserProfile } = useActions();
  const user = useAppSelector((state) => state.user);
  const [country, setCountry] = useState({
    code: user.phoneNumberCountryCode || constants.US_COUNTRY_CODE,
    dialingCode: user.phoneNumberCountryCodeNumber || constants.US_COUNTRY_CODE_NUMBER,
  });
  const [typed, setTyped] = useState(user.phoneNumber);
  const phoneNumber = internationalNumber(typed, country.code);
  const [isBusy, setIsBusy] = useState(false);
  const wasEdited = useRef(false);

  useReturnOnceVerified(forUnverifiedUser, phoneVerificationPath);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(ONBOARDING.VERIFICATION_WELCOME_VIEWED);
    QVAnalytics.event(ONBOARDING.VERIFICATION_WELCOME_VIEWED, { from });
  }, [from]);

  const onChangeText = (text: string) => {
    setTyped(digitsOf(text, country.code));
    if (!wasEdited.current) QVAnalytics.event(ONBOARDING.VERIFICATION_PHONE_ENTERED);
    wasEdited.current = true;
  };

  const moveOn = async (source: string) => {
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
    if (forUnverifiedUser) {
      const details = { forUnverifiedUser, phoneVerificationPath, from: source };
      goTo('PhoneVerificationCodeVerifyForUnverified', details);
    } else if (!goToNext({ onboardingIndex }, source)) {
      if (modal) goTo('PhoneVerificationCodeVerifyModal', { modal, from: source });
      else goTo('PhoneVerificationCodeVerifyContainer', { from: source });
    }
  };

  const onPressNext = async (source: string) => {
    if (isBusy || !phoneNumber) return;
    Keyboard.dismiss();
    setIsBusy(true);
    try {
      // Only a sign-in has an account yet that the number could belong to.
      await requestPhoneVerificationCode(country.dialingCode, phoneNumber, email);
      // Whoever has gone back meanwhile isn't led on.
      if (navigation.isFocused()) await moveOn(source);
    } catch (failure) {
      const isOwn = navigation.isFocused() && (await isOwnNumber(failure, forUnverifiedUser));
      if (!isOwn && navigation.isFocused())
        await explainUnsentCode(failure, {
          isSignInFlow,
          forUnverifiedUser,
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
    isBackHidden: modal || (!forUnverifiedUser && questionStep({ onboardingIndex }).isBackHidden),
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
          phoneNumber={typed}
          onChangeText={onChangeText}
          onChangeCountry={({ code, countryDialingCode }) => {
            setCountry({ code, dialingCode: String(countryDialingCode) });
            setTyped(digitsOf(typed, code));
          }}
          onSubmit={() => void onPressNext(CTA_BUTTON)}
        />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}
