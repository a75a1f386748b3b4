/*
 * Lets the member set up a second factor by text message or passkey, in two flows told apart by
 * `isSignInFlow`. A passkey is handled on this page: `onPressPasskey` runs `signIn` or `signUp`,
 * and the result decides whether the spinner stays. Text messages continue on another page. The
 * email is read from the shared `member()`, so an earlier step must have stored it.
 */
import { useRoute } from '@react-navigation/native';
import { Image } from '@/platform/Image';
import { useState } from 'react';
import { View } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { getFailureKind } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { finishSignUp } from '@/services/onboarding/finishSignUp';
import { goToNext } from '@/services/questions/questionnaire';
import { showFailure } from '@/services/onboarding/showFailure';
import { getRequestedAccount } from '@/services/onboarding/requestedAccount';
import { member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { useActions } from '@/store';

/** Removes a phone number from an earlier step. The back end wouldn't create the account with a number that isn't verified. */
const noPhone = {
  phoneNumber: '',
  phoneNumberCountryCode: '',
  phoneNumberCountryCodeNumber: '',
};

/** Alert button for an expired sign-in: the second factor was set up too long after the password was entered. */
const signInAgainButton = {
  buttonText: strings.labels.signIn,
  // Reads the email when pressed, not when this module loads, so it belongs to the current member.
  onPress: () => goTo('SignInContainer', { email: member().email }),
};

/** Choice of the second factor, at the end of a sign-up or for a member who signs in without having one. */
export function PasskeySmsOptionContainer() {
  const styles = useStyles();
  const isDark = useTheme() === 'dark';
  const { setUserProfile } = useActions();
  const { params } = useRoute<ScreenProps<'PasskeySmsOptionContainer'>['route']>();
  // Anything but true, including missing params, means a sign-up.
  const isSignInFlow = params?.isSignInFlow === true;
  const [isBusy, setIsBusy] = useState(false);

  useFormHeader({ title: strings.signup.verificationNavTitle });

  const signIn = async (): Promise<boolean> => {
    // Has to succeed before `finishSignIn`. If it rejects, the sign-in isn't finished and
    // `onPressPasskey` handles the failure.
    await QVAuth.registerPasskey(member().email, true); // and signs in with it
    finishSignIn();
    return true;
  };
  const signUp = async (): Promise<boolean> => {
    // An earlier attempt may have created the account. Then `finishSignUp` signs in to it, without another passkey.
    if (!getRequestedAccount()) {
      // If this fails, the phone number is still stored and no account has been requested, so the
      // next press starts with this step again. The member can also switch to text messages with
      // the number intact.
      await QVAuth.registerPasskey(member().email, false);
      // Must come before `finishSignUp`, or the account would be requested with the unverified
      // number.
      await setUserProfile(noPhone);
    }
    return finishSignUp({ withPasskey: true });
  };

  const onPressPasskey = async () => {
    // Covers both flows: a second press could otherwise register another passkey.
    if (isBusy) return;
    setIsBusy(true);
    try {
      // If `finishSignUp` resolves to false, the code continues below and frees the page. `signIn`
      // either resolves to true or throws.
      if (await (isSignInFlow ? signIn() : signUp())) return; // keep the spinner until the member's screens appear
    } catch (failure) {
      // Closing the passkey dialog shows no alert, but the spinner still has to go.
      if (!isPasskeyProcessCancelled(failure)) {
        // Only the sign-in flow offers to sign in again. In a sign-up, the account may not exist
        // yet.
        const isSignInExpired = isSignInFlow && getFailureKind(failure) === 'sessionEnded';
        // Spreading `false` adds nothing, so other failures show the alert without that button.
        showFailure(strings.errors.login, failure, {
          delay: 0,
          ...(isSignInExpired && signInAgainButton),
        });
      }
    }
    setIsBusy(false);
  };

  const onPressSms = () => {
    // While a passkey is being set up, a press here would start the other method alongside it.
    if (isBusy) return;
    if (isSignInFlow) {
      // The sign-in flow names its next page and passes the email along, while a sign-up continues
      // through the questionnaire from its `onboardingIndex`.
      goTo('PhoneVerificationCodeInputContainer', { isSignInFlow, email: member().email });
      return;
    }
    goToNext({ onboardingIndex: params?.onboardingIndex }, analyticsEvents.MP_ACTIONS.SMS_OPTION);
  };

  // Both icons come as a light and a dark image, chosen by `isDark`.
  const { fingerprint, fingerprintDark, smsOption, smsOptionDark } = images.icons;
  const { labels, profile } = strings;
  return (
    <>
      <FormPage
        heading={
          <QVFormHeaderText {...qvTestID(testIds.MFA_OPTIONS_QUESTION)}>
            {profile.pleaseVerifyYourAccount}
          </QVFormHeaderText>
        }
        intro={profile.twoFactorText}
      >
        <View style={styles.title}>
          <Image source={isDark ? smsOptionDark : smsOption} style={styles.icon} />
          <QVText style={styles.name}>{labels.sms}</QVText>
        </View>
        <QVText style={styles.text}>{profile.smsText}</QVText>
        <SimpleButton
          text={labels.setupSms}
          onPress={onPressSms}
          {...qvTestID(testIds.MFA_OPTIONS_SMS)}
        />
        <View style={[styles.title, styles.second]}>
          <Image source={isDark ? fingerprintDark : fingerprint} style={styles.icon} />
          <QVText style={styles.name}>{labels.passkey}</QVText>
        </View>
        <QVText style={styles.text}>{profile.passkeyText}</QVText>
        <SimpleButton
          text={labels.setupPasskey}
          onPress={() => void onPressPasskey()}
          {...qvTestID(testIds.MFA_OPTIONS_PASSKEY)}
        />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

/**
 * `second` is added to `title` for the passkey, to set it apart from the text message choice
 * above.
 */
const useStyles = createStyles({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  second: { marginTop: 48 },
  icon: { width: 22, height: 22 },
  name: { flex: 1, fontFamily: '$fontTitle', lineHeight: 22 },
  text: { marginTop: 8, marginBottom: 16, lineHeight: 22 },
});
