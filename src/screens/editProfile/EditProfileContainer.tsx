/*
 * Connects the sections of the profile editor with validation and saving. The sections write
 * through `editProfile`, and this container reads the edited profile back and derives the errors
 * anew on each render. The header button and the bottom button share `save`, which stops if there
 * is an error or a save is already running. It then stores the trimmed name, waits for the
 * username check, calls `saveProfile` and leaves the page if that succeeds.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation } from '@/components/forms/FormValidation';
import { formatDateParts } from '@/components/forms/pickers/birthDates';
import { DatePickerModal, type DatePickerHandle } from '@/components/forms/pickers/DatePickerModal';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { trackScreen } from '@/services/analytics/trackScreen';
import { useUsernameCheck } from '@/services/members/useUsernameCheck';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';
import { BasicProfileForm } from './BasicProfileForm';
import { ConditionForm } from './ConditionForm';
import { OtherAnswers } from './OtherAnswers';
import { saveProfile } from './saveProfile';
import { SectionHeading } from './SectionHeading';
import { useLinkedSection } from './useLinkedSection';
import { useConfirmDiscard } from './useConfirmDiscard';

const { notEmpty: emptyFieldError } = strings.errors;

/** Profile editor. Other members don't see changes before they are saved. */
export function EditProfileContainer(props: ScreenProps<'EditProfileModal'>) {
  const { navigation, route } = props;
  const styles = useStyles();
  // The stored values are the baseline for the edits: the username check receives the saved name,
  // and an unchanged birth date isn't validated.
  const [savedName, savedBirthDate] = [
    useAppSelector(({ user }) => user.displayName),
    useAppSelector(({ user }) => user.birthDate),
  ];
  const profile = useEditedProfile((edited) => edited);
  // Only the initial gender counts, so that questions don't disappear while the member edits their profile.
  const [isMale] = useState(profile.genderCode === constants.MALE_GENDER_CODE);
  // Trimmed for the check and the validation, so a name of only spaces counts as empty. The draft
  // keeps the spaces until `save`, so they don't vanish while the member is typing.
  const name = profile.displayName?.trim() ?? '';
  const { availability, check } = useUsernameCheck(name, savedName);
  const datePicker = useRef<DatePickerHandle>(null);
  // The ref changes at once, so it stops a second tap that arrives before the next render.
  // `isSaving` holds the same fact for rendering and for `useConfirmDiscard`.
  const isBusy = useRef(false);
  const [isSaving, setIsSaving] = useState(false);
  // The remaining refs are passed to `ConditionForm` as props, so their names must match the ones
  // it expects.
  const { scrollView, contentTop, ...rowRefs } = useLinkedSection(props);
  useConfirmDiscard(isSaving);

  useEffect(() => trackScreen(analyticsEvents.EDIT_PROFILE_SCREEN), []);
  // `addListener` returns the function that unsubscribes, which the effect returns as its cleanup.
  // The picker is hidden on blur so that it doesn't stay open over another screen.
  useEffect(() => navigation.addListener('blur', () => datePicker.current?.hide()), [navigation]);

  // A result counts only for the name it was made for. If 'anna' is taken and the member types
  // 'anna2', the old result is ignored until one for 'anna2' arrives.
  const isTaken = availability?.name === name && !availability.isAvailable;
  const usernameError = name ? undefined : emptyFieldError;
  // An invalid date that is already stored doesn't prevent saving.
  const birthDateError =
    profile.birthDate === savedBirthDate ? '' : FormValidation.validateBirthDate(profile.birthDate);
  // The back end needs the code of the disease type. Its text alone can't be saved.
  const diseaseTypeError = profile.diseaseType && !profile.diseaseTypeCode ? emptyFieldError : '';
  const hasErrors = Boolean(isTaken || usernameError || birthDateError || diseaseTypeError);

  const save = async () => {
    Keyboard.dismiss();
    datePicker.current?.hide();
    // Comes after the keyboard and the picker are closed, so a tap closes them even if nothing can
    // be saved.
    if (hasErrors || isBusy.current) return;
    isBusy.current = true;
    setIsSaving(true);
    try {
      // Turns ' Ann ' into 'Ann' in the draft. This has to finish first, because `saveProfile`
      // gets no arguments and so can't receive the trimmed name from here.
      if (name !== profile.displayName) await editProfile({ displayName: name });
      // Wait for a pending username check. Only a taken name prevents saving here. If the name is forbidden or the check has failed,
      // save anyway: the back end then returns the error to show.
      const { isFree, isForbidden, failure } = await check(name);
      const maySave = isFree || isForbidden || failure;
      // The focus is tested last, after the save has finished. If the member has moved to another
      // page in the meantime, `goBack` could close the wrong one.
      if (maySave && (await saveProfile()) && navigation.isFocused()) navigation.goBack();
    } finally {
      // Also runs when the name is taken or a step throws. Otherwise the spinner would stay and
      // later taps on the buttons would be ignored.
      isBusy.current = false;
      setIsSaving(false);
    }
  };
  useFormHeader({
    title: strings.profile.editProfileNavTitle,
    buttonText: strings.labels.save,
    isButtonDisabled: hasErrors,
    onPressButton: () => void save(),
    buttonTestID: testIds.EDIT_PROFILE_SAVE,
  });

  return (
    <>
      <FormPage scrollRef={scrollView}>
        <View ref={contentTop} collapsable={false} />
        <BasicProfileForm
          isTaken={isTaken}
          suggestion={availability?.suggestion}
          onPressSuggestion={(displayName) => {
            // The suggestion is passed to `check` explicitly, because `name` still holds the old
            // text until the next render.
            void editProfile({ displayName });
            void check(displayName);
          }}
          autoFocus={String(route.params?.focusDisplayName) === 'true'} // a string if it comes from a URL
          photoSlot={route.params?.photoSlot}
          usernameError={usernameError}
          birthDateError={birthDateError}
          onPressBirthDate={() => datePicker.current?.toggleDatePicker()}
        />
        <SectionHeading>{strings.profile.condition}</SectionHeading>
        <ConditionForm {...rowRefs} isMale={isMale} diseaseTypeError={diseaseTypeError} />
        <OtherAnswers isMale={isMale} />
        <FormButton
          text="Save Changes"
          isComplete={!hasErrors}
          onPress={() => void save()}
          style={styles.save}
          {...qvTestID(testIds.EDIT_PROFILE_BOTTOM_SAVE_BUTTON)}
        />
      </FormPage>
      <DatePickerModal
        ref={datePicker}
        initialDate={profile.birthDate}
        onDateChange={(parts) => void editProfile({ birthDate: formatDateParts(parts) })}
      />
      <QVSpinner visible={isSaving} />
    </>
  );
}

const useStyles = createStyles({ save: { marginTop: 24 } });
