/*
 * Asks for the texted code and shows the progress and errors of checking it. The outer component
 * works out the phone number and the kind of verification from the route, its parameters and the
 * store, and sends a signed-in member without a number to the page that asks for it. Otherwise it
 * renders the inner page with completed parameters. There, typed and copied digits go through the
 * same `enter` function of `useCodeVerification`, whose state decides which message and buttons
 * appear.
 */
import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Pressable, View } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormMessage } from '@/components/forms/FormMessage';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo } from '@/services/navigation/goTo';
import type { PhoneVerificationRouteParams } from '@/services/navigation/routeParams';
import { getQuestionStep } from '@/services/questions/questionnaire';
import { useAppSelector } from '@/store';
import { useFocusOnOpening } from '@/components/forms/useFocusOnOpening';
import { CodeBoxes, type CodeBoxesHandle } from './CodeBoxes';
import type { VerificationRoute } from './finishVerification';
import { useCodeVerification } from './useCodeVerification';
import { useCopiedCode } from './useCopiedCode';
import { useReturnOnceVerified } from './useReturnOnceVerified';

const { VERIFICATION_CODE_VIEWED } = analyticsEvents.ONBOARDING;

/**
 * Reads the base URL when pressed, not when the module loads.
 */
const openFaq = () =>
  goTo('WebBrowser', {
    title: strings.settings.learnMoreFAQ,
    url: `${QVConfig.get('kindrelWebUrl')}/faq/?hideHeader=1`,
  });

type LinkProps = { text: string; role: 'button' | 'link'; onPress: () => void; testID?: string };

/**
 * The role, press handler and test ID go to the `Pressable` unchanged.
 */
function Link({ text, ...props }: LinkProps) {
  const styles = useStyles();
  return (
    <Pressable {...props} style={({ pressed }) => [styles.link, pressed && styles.pressed]}>
      <QVText style={styles.linkText}>{text}</QVText>
    </Pressable>
  );
}

/** Page for entering the code from a text message, which verifies the phone number. */
export function PhoneVerificationCodeVerifyContainer() {
  const navigation = useNavigation();
  const { name, params } = useRoute<VerificationRoute>();
  const storedNumber = useAppSelector(({ user }) => user.phoneNumber);
  // A sign-in passes the number as a parameter, because it doesn't save it in the store. The other
  // flows save it before they open this page, so the store has it when the parameter is absent.
  const phoneNumber = params?.phoneNumber ?? storedNumber;
  // Use the route's name, because a URL in a browser may lack the parameters.
  const isSignedIn = name === 'PhoneVerificationCodeVerifyForUnverified';
  // Must stay above the early return below, like the other hooks, so that their order is the same
  // on every render.
  const isVerified = useReturnOnceVerified(isSignedIn, params?.phoneVerificationPath);
  // Without a number, no code was sent. Replace this page by the one that asks for the number.
  const isNumberMissing = isSignedIn && !phoneNumber;
  // A verified member is about to leave through `useReturnOnceVerified`. Replacing the page as
  // well would make two navigations compete.
  const mustEnterNumber = isNumberMissing && !isVerified;
  useEffect(() => {
    // Replacing keeps this page out of the stack, so going back doesn't lead to it again. The
    // parameters go along, because they name the screen to return to.
    if (mustEnterNumber)
      navigation.dispatch(StackActions.replace('PhoneVerificationCodeInputForUnverified', params));
  }, [mustEnterNumber, navigation, params]);
  // Also covers a verified member without a number. As `CodePage` isn't mounted, its screen view
  // isn't tracked and its code check doesn't start.
  if (isNumberMissing) return null;
  // If an earlier attempt has already created the account, the sign-up turns into a sign-in. The new key then resets the code boxes.
  const key = params?.isSignInFlow ? 'signIn' : '';
  // The computed values come after the spread, so they override the route's parameters.
  // `forUnverifiedUser` is thus right even if a reloaded URL has lost it.
  return <CodePage key={key} params={{ ...params, forUnverifiedUser: isSignedIn, phoneNumber }} />;
}

function CodePage({ params }: { params: PhoneVerificationRouteParams }) {
  const styles = useStyles();
  const { from, isSignInFlow, onboardingIndex } = params;
  // For "2025550123", this is "0123".
  const lastDigits = params.phoneNumber?.slice(-4);
  // Shared with `useCodeVerification`, so that the hook can control the boxes that are rendered
  // below.
  const boxes = useRef<CodeBoxesHandle>(null);
  const { digits, error, info, isBusy, isVerified, ...verification } = useCodeVerification(
    params,
    boxes,
  );
  // Index 0 enters the copied code from the first box on, whichever box has the focus.
  useCopiedCode((copiedCode) => verification.enter(0, copiedCode));
  useFocusOnOpening(() => {
    if (!digits.some(Boolean)) boxes.current?.focus(0); // the user may have started typing
  });

  // Runs once per mount, and again if `from` changes. A new key on `CodePage` remounts it, so that
  // counts as another view.
  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(VERIFICATION_CODE_VIEWED);
    QVAnalytics.event(VERIFICATION_CODE_VIEWED, { from });
  }, [from]);

  // During a sign-in, the back button stays visible and the questionnaire isn't consulted, since
  // the page is no step of it then.
  useFormHeader({
    title: 'Verify',
    isBackHidden: !isSignInFlow && getQuestionStep({ onboardingIndex }).isBackHidden,
  });

  // The boxes are locked once the code is accepted, while the retry button depends on its own flag
  // and can still appear. `void` drops the promises of `retry` and `resend`, so the page learns
  // their outcome from the hook's state. The error's test ID is set only while there is an error.
  return (
    <>
      <FormPage
        heading={
          <QVFormHeaderText {...qvTestID(testIds.PHONE_VERIFICATION_QUESTION)}>
            Enter your verification code
          </QVFormHeaderText>
        }
        intro={`We've texted a code to your phone number ending in ${lastDigits}. Enter it below to verify your profile. Carrier messaging charges may apply.`}
      >
        <CodeBoxes
          ref={boxes}
          digits={digits}
          hasError={error !== ''}
          isEditable={!isVerified}
          onChangeText={verification.enter}
        />
        <View {...qvTestID(error ? testIds.PHONE_VERIFICATION_ERROR : undefined)}>
          <FormMessage error={error} help={info} style={styles.message} />
        </View>
        {verification.canRetry ? (
          <FormButton
            text={strings.errors.tryAgain}
            style={styles.button}
            onPress={() => void verification.retry()}
          />
        ) : null}
        {verification.isSignInExpired ? (
          <FormButton
            text={strings.labels.signIn}
            style={styles.button}
            onPress={() => goTo('SignInContainer', { email: params.email })}
          />
        ) : null}
        {verification.canResend ? (
          <Link
            role="button"
            text="Resend code"
            onPress={() => void verification.resend()}
            {...qvTestID(testIds.PHONE_SEND_CODE_AGAIN_BUTTON)}
          />
        ) : null}
        <QVText style={styles.support}>
          If you have any questions or need further assistance, please visit the
        </QVText>
        <Link role="link" text="FAQ page" onPress={openFaq} />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

/**
 * A link has a background only while pressed, and the padding and radius give it its shape. The
 * minimum height makes the area to tap taller than the text.
 */
const useStyles = createStyles({
  message: { marginTop: 12, textAlign: 'center' },
  button: { marginTop: 16, marginBottom: 8 },
  link: {
    alignSelf: 'center',
    minHeight: 44,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  linkText: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
  support: {
    marginTop: 24,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
});
