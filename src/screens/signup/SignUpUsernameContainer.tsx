/*
 * Lets a new member choose a username and goes on only when the name turns out to be free. The
 * text has no local state: edits go to storeAnswer, and the field reads user.displayName from the
 * store. A trimmed copy feeds useUsernameCheck, whose isFree enables the header button and marks
 * the form as complete. Both buttons and the field's onSubmit share onPressNext, which finishes
 * the sign-up on the final step and otherwise opens the next one.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { UsernameField } from '@/components/forms/profile/UsernameField';
import { UsernameRulesModal } from '@/components/forms/profile/UsernameRulesModal';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { useUsernameCheck } from '@/services/members/useUsernameCheck';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { finishSignUp } from '@/services/onboarding/finishSignUp';
import { goToNext, getQuestionStep } from '@/services/questions/questionnaire';
import { storeAnswer } from '@/services/questions/profileEdits';
import { showFailure } from '@/services/onboarding/showFailure';
import { getRequestedAccount } from '@/services/onboarding/requestedAccount';
import { useAppSelector } from '@/store';

const { CTA_BUTTON, NEXT_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

/** Sign-up step for the username. */
export function SignUpUsernameContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const user = useAppSelector((state) => state.user);
  const { params } = useRoute<ScreenProps<'SignUpUsernameContainer'>['route']>();
  const { onboardingIndex, from } = params ?? {};
  const { isFinal, isBackHidden } = getQuestionStep({ onboardingIndex });
  const typedName = user.displayName ?? '';
  // The field keeps showing the text as typed, while the check uses the trimmed name: for " ann "
  // it looks up "ann". Trimming the field's own value would swallow a space as soon as it is
  // typed.
  const name = typedName.trim();
  const { availability, isFree, check } = useUsernameCheck(
    name,
    getRequestedAccount()?.displayName, // an earlier attempt may have created the account with this name
  );
  const [areRulesShown, setAreRulesShown] = useState(false);
  const [isBusy, setIsBusy] = useState(false);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(analyticsEvents.USERNAME_SCREEN);
    QVAnalytics.event(analyticsEvents.ONBOARDING.USERNAME, { from });
  }, [from]);

  // The source tells goToNext which control was used, the header button or the one on the page.
  const openNextStep = (source: string) => {
    Keyboard.dismiss();
    goToNext({ onboardingIndex }, source);
  };

  /** Continues if the username can be used, otherwise shows why not. Waits for a pending check, so that one tap is enough. */
  const onPressNext = async (source: string) => {
    // Ignores presses while an earlier one is still being handled, so that the sign-up isn't
    // finished twice.
    if (isBusy) return;
    setIsBusy(true);
    // Stores the trimmed name before anything else, because that is the one being checked. With "
    // ann " in the store, "ann" replaces it here; a name without outer spaces skips the write.
    if (name !== typedName) await changeName(name);
    // A name already known to be free needs no second request. Submitting from the field can get
    // here earlier, so the check is awaited then.
    const result = isFree ? { isFree } : await check(name);
    // A truthy result from finishSignUp ends the handler with the spinner still on. Otherwise the
    // code below hides it and, if the page still has the focus, opens the next step.
    if (result.isFree && isFinal && (await finishSignUp())) return;
    setIsBusy(false);
    // Comes after the spinner is hidden, so that a member who returns to this page can use it
    // again.
    if (!navigation.isFocused()) return; // the user has left the page
    if (result.isFree) openNextStep(source);
    else if (result.isForbidden) setAreRulesShown(true);
    else if (result.failure) showFailure(strings.errors.general, result.failure, { delay: 0 });
  };

  const changeName = (displayName: string) => storeAnswer('onboarding', { displayName });
  // Passes the suggestion to check directly, because `name` still holds the old text until the
  // next render.
  const applySuggestion = (displayName: string) => {
    void changeName(displayName);
    void check(displayName);
  };

  useFormHeader({
    title: strings.signup.usernameFormNavTitle,
    buttonText: isFinal ? strings.labels.finish : strings.nav.next,
    isButtonDisabled: !isFree,
    onPressButton: () => void onPressNext(NEXT_BUTTON),
    buttonTestID: testIds.CTA_NEXT_BUTTON_HEADER,
    isBackHidden,
  });

  return (
    <>
      <FormPage
        heading={
          <>
            <QVText style={styles.lastQuestion}>{strings.signup.lastQuestion}</QVText>
            <QVFormHeaderText {...qvTestID(testIds.PROFILE_USERNAME_QUESTION)}>
              {strings.signup.usernameHeaderTitle}
            </QVFormHeaderText>
          </>
        }
        intro={strings.signup.displayNameSubtext}
        buttons={
          <FormButton
            text={isFinal ? strings.labels.finish : strings.labels.next}
            isComplete={isFree}
            onPress={() => void onPressNext(CTA_BUTTON)}
            {...qvTestID(testIds.CTA_NEXT_BUTTON)}
          />
        }
      >
        <UsernameField
          label={strings.signup.displayNameLabel}
          value={typedName}
          isTaken={!isFree && availability?.isAvailable === false}
          suggestion={availability?.suggestion}
          onPressSuggestion={applySuggestion}
          onChangeText={(displayName) => void changeName(displayName)}
          onSubmit={() => void onPressNext(CTA_BUTTON)}
          onPressInfo={() => setAreRulesShown(true)}
          autoFocus
          fontSize={20}
          testId={testIds.SIGN_UP_USERNAME_FIELD}
        />
      </FormPage>
      <UsernameRulesModal
        isVisible={areRulesShown}
        hide={() => setAreRulesShown(false)}
        user={user}
      />
      <QVSpinner visible={isBusy} />
    </>
  );
}

const useStyles = createStyles({
  lastQuestion: {
    marginBottom: 8,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 18,
    lineHeight: 24,
  },
});
