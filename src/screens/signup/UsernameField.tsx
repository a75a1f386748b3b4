/*
 * Renders the username input inside a labelled frame, with a help button that opens the rules. The
 * parent owns the text and the error, so edits and submits are only passed on through callbacks;
 * the sole local state is whether the input has the focus, which the frame needs too. An error
 * reaches the frame, the text colour and the accessibility props together.
 */
import { Image } from '@/platform/Image';
import { useId, useRef, useState } from 'react';
import { TextInput } from 'react-native';
import { FieldButton } from '@/components/forms/textField/FieldButton';
import { FieldFrame } from '@/components/forms/textField/FieldFrame';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { useFieldStyles } from '@/components/forms/textField/fieldStyles';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useFocusOnOpening } from '@/components/forms/useFocusOnOpening';

type Props = {
  value: string;
  /**
   * An empty string means no error: the text keeps its normal colour and aria-invalid is false.
   */
  error: string;
  onChangeText: (text: string) => void;
  /**
   * Runs on the keyboard's submit key. The input keeps the focus then, because its submitBehavior
   * is "submit", so the parent has to dismiss the keyboard if it moves on.
   */
  onSubmit: () => void;
  /** Shows the rules for usernames. */
  onPressInfo: () => void;
};

const { displayNameLabel, displayNamePlaceholder, usernameRules } = strings.signup;

export function UsernameField({ value, error, onChangeText, onSubmit, onPressInfo }: Props) {
  const styles = useFieldStyles();
  const { $primary, $error, $grayIcon, $feedHeaderSecondaryText } = useStyleVariables();
  // Shared by the frame and the input's aria-describedby, so that the message is tied to this
  // input. useId keeps it unique if several fields are mounted.
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInput>(null);
  useFocusOnOpening(() => input.current?.focus());
  return (
    <FieldFrame
      label={displayNameLabel}
      style={error ? { color: $error } : null}
      error={error}
      messageId={messageId}
      isFocused={isFocused}
    >
      <TextInput
        ref={input}
        {...fieldKinds.displayName}
        aria-label={displayNameLabel}
        accessibilityHint={error}
        {...{ 'aria-describedby': messageId, 'aria-invalid': Boolean(error) }}
        placeholder={displayNamePlaceholder}
        placeholderTextColor={$feedHeaderSecondaryText}
        selectionColor={$primary}
        keyboardAppearance={useTheme()}
        maxLength={18}
        returnKeyType="next"
        submitBehavior="submit"
        value={value}
        onChangeText={onChangeText}
        onSubmitEditing={onSubmit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.input, { fontSize: 20 }]}
        {...qvTestID(testIds.SIGN_UP_USERNAME_FIELD)}
      />
      <FieldButton label={usernameRules} onPress={onPressInfo}>
        <Image source={images.icons.help} tintColor={$grayIcon} style={{ width: 24, height: 24 }} />
      </FieldButton>
    </FieldFrame>
  );
}
