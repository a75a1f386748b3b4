/*
 * Renders the personal part of the profile editor, from the photos to the email address. It holds
 * no draft of its own: values come from `useEditedProfile`, and typed text goes straight to
 * `editProfile`. Answers with a question screen are read-only rows that open that screen, while
 * the birth date is handed to the parent. The location switch takes another path: it calls
 * `saveSetting` as soon as it changes, without waiting for the form to be saved.
 */
import dayjs from 'dayjs';
import { useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { BirthdateHelpButton } from '@/components/forms/profile/BirthdateHelpButton';
import { UsernameField } from '@/components/forms/profile/UsernameField';
import { UsernameRulesModal } from '@/components/forms/profile/UsernameRulesModal';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { profileConfig } from '@/config/profileConfig';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { saveSetting } from '@/services/settings/saveSetting';
import { useAppSelector } from '@/store';
import { AnswerField, AnswerRow } from './AnswerRow';
import { placeText } from './answerTexts';
import { PhotoSlots } from './PhotoSlots';

/**
 * The picked props are passed on to `UsernameField` unchanged, as `usernameProps`. The parent owns
 * the username check, so this form only displays its result.
 */
type Props = Pick<
  ComponentProps<typeof UsernameField>,
  'isTaken' | 'suggestion' | 'onPressSuggestion' | 'autoFocus'
> & {
  usernameError?: string;
  /**
   * An empty string means that there is no error.
   */
  birthDateError: string;
  /**
   * The date picker belongs to the parent, so the form only reports the tap. That is why the birth
   * date uses `AnswerField` directly instead of an `AnswerRow`, which would open a question.
   */
  onPressBirthDate: () => void;
  /** Slot whose photo picker was open when the system closed the app. */
  photoSlot?: number;
};

/**
 * The name fields appear only if their flag is truthy. `AnswerRow` reads the same flags
 * differently: it hides a question only if its flag is exactly false, so a missing flag hides a
 * name field but not an answer row.
 */
const { fields } = profileConfig;
const texts = strings.signup;
/**
 * `as const` keeps the type of 'next' literal; as a plain string it wouldn't fit `returnKeyType`.
 * These props are spread after those of `fieldKinds`, so they win where both set the same one.
 */
const nameFieldProps = { maxLength: 50, returnKeyType: 'next' } as const;

/** Photos, names and other personal data in the profile editor. */
export function BasicProfileForm({
  usernameError,
  birthDateError,
  onPressBirthDate,
  photoSlot,
  ...usernameProps
}: Props) {
  const styles = useStyles();
  const profile = useEditedProfile((edited) => edited);
  // Read from the stored settings, not from the edited profile, because the switch saves outside
  // the draft.
  const isLocationShown = useAppSelector(({ user }) => user.settings.showLocation);
  const [areRulesShown, setAreRulesShown] = useState(false);
  // A birth date of 1980-03-07 is displayed as 3/7/1980. The check for a missing date is needed
  // because `dayjs(undefined)` is the current time, which would show today's date as the answer.
  return (
    <>
      <PhotoSlots pendingSlot={photoSlot} />
      <AnswerRow
        question="aboutMe"
        label={texts.aboutMeBio}
        value={profile.aboutMe ?? ''}
        placeholder={texts.aboutMeTitle}
      />
      <UsernameField
        {...usernameProps}
        label="Username (what others will see)"
        value={profile.displayName ?? ''}
        error={usernameError}
        onChangeText={(displayName) => void editProfile({ displayName })}
        onPressInfo={() => setAreRulesShown(true)}
        testId={testIds.EDIT_PROFILE_USERNAME_FIELD}
      />
      {fields.firstName && (
        <QVTextField
          {...fieldKinds.firstName}
          {...nameFieldProps}
          label="First name (only visible to you)"
          value={profile.firstName}
          onChangeText={(firstName) => void editProfile({ firstName })}
        />
      )}
      {fields.lastName && (
        <QVTextField
          {...fieldKinds.lastName}
          {...nameFieldProps}
          label="Last name (only visible to you)"
          value={profile.lastName}
          onChangeText={(lastName) => void editProfile({ lastName })}
        />
      )}
      <AnswerRow
        question="gender"
        label={texts.gender}
        value={profile.genderText}
        indicateRequired
      />
      <View style={styles.withHelp}>
        <View style={styles.besideHelp}>
          <AnswerField
            label={texts.birthdate}
            value={profile.birthDate ? dayjs(profile.birthDate).format('M/D/YYYY') : ''}
            error={birthDateError}
            indicateRequired
            onPress={onPressBirthDate}
          />
        </View>
        <View style={styles.help}>
          <BirthdateHelpButton onPress={() => goTo('BirthdateHelpModal')} />
        </View>
      </View>
      <AnswerRow
        question="location"
        label={texts.location}
        value={placeText(profile)}
        indicateRequired
        isLocation
      />
      <SettingsSwitchRow
        on={isLocationShown}
        onChange={(on) => void saveSetting(constants.SETTINGS_SHOW_LOCATION, on)}
        noBottomBorderLine
        styles={{ row: styles.switch }}
      >
        {strings.settings.showLocation}
      </SettingsSwitchRow>
      <QVTextField label={texts.email} value={profile.email} disabled editable={false} />
      <UsernameRulesModal
        isVisible={areRulesShown}
        hide={() => setAreRulesShown(false)}
        user={profile}
      />
    </>
  );
}

/**
 * `besideHelp` gives the birth date field the width that the help button leaves free. The top
 * margin of `help` moves the button down from the upper edge of that row.
 */
const useStyles = createStyles({
  withHelp: { flexDirection: 'row', gap: 4 },
  besideHelp: { flex: 1 },
  help: { marginTop: 38 },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
});
