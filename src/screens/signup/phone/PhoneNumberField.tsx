/*
 * Joins the calling code button, the number input and the country picker into one field. The
 * number and the country belong to the parent: typed text goes up through `onChangeText`, comes
 * back as `phoneNumber` and is formatted on render for the selected country. A new country
 * therefore changes how the same number is shown. Only the focus and whether the picker is open
 * are kept here.
 */
import type { Country } from 'quorvane-mendra-core';
import { useId, useRef, useState } from 'react';
import { Keyboard, TextInput, type TextInputInstance } from 'react-native';
import { FieldFrame } from '@/components/forms/textField/FieldFrame';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { useFieldStyles } from '@/components/forms/textField/fieldStyles';
import { useLabelId } from '@/components/forms/textField/useLabelId';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useFocusOnOpening } from '@/components/forms/useFocusOnOpening';
import { CountryCodeButton } from './CountryCodeButton';
import { CountryPicker } from './CountryPicker';
import { formatNumber } from './phoneNumbers';

type Props = {
  /** Two-letter code. */
  countryCode: string;
  /** Calling code without "+". */
  countryCodeNumber: string;
  /**
   * Passed without formatting, which is added for display only.
   */
  phoneNumber: string;
  /**
   * Gets the input's text as shown, formatting included, so the parent has to extract the digits.
   */
  onChangeText: (text: string) => void;
  onChangeCountry: (country: Country) => void;
  /**
   * Called by the keyboard's return key, whether or not the number is complete. The parent has to
   * check it.
   */
  onSubmit: () => void;
};

/** Phone number input with a country picker. Formats the number for the selected country. */
export function PhoneNumberField({
  countryCode,
  countryCodeNumber,
  phoneNumber,
  onChangeText,
  onChangeCountry,
  onSubmit,
}: Props) {
  const styles = useFieldStyles();
  const { $primary, $feedHeaderSecondaryText } = useStyleVariables();
  const labelId = useLabelId();
  // Ties the input to the frame's message, so that screen readers can announce it as the
  // description.
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  // The picker is mounted only while this is true, so each opening starts with fresh state.
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  const input = useRef<TextInputInstance>(null);
  useFocusOnOpening(() => {
    if (!isPickerOpen) input.current?.focus(); // don't take the focus from the country search
  });
  // `useTheme()` is a hook called inside this JSX. It must run on every render, so don't add an
  // early return above or move the input into a condition.
  return (
    <>
      <FieldFrame
        label={strings.signup.phoneNumber}
        help={strings.signup.neverSharePhoneNumber}
        labelId={labelId}
        messageId={messageId}
        isFocused={isFocused}
      >
        <CountryCodeButton
          countryCode={countryCodeNumber}
          onPress={() => {
            // The input may still have the focus. Dismissing the keyboard blurs it before the
            // picker with its own search field appears.
            Keyboard.dismiss();
            setIsPickerOpen(true);
          }}
        />
        <TextInput
          ref={input}
          {...fieldKinds.phoneNumber}
          aria-label={strings.signup.phoneNumber}
          accessibilityLabelledBy={phoneNumber ? labelId : undefined}
          {...{ 'aria-describedby': messageId }} // missing in React Native's types
          placeholder={strings.signup.phoneNumber}
          placeholderTextColor={$feedHeaderSecondaryText}
          selectionColor={$primary}
          keyboardAppearance={useTheme()}
          returnKeyType="next"
          maxFontSizeMultiplier={1.6} // so that a whole number fits
          value={formatNumber(phoneNumber, countryCode)}
          onChangeText={onChangeText}
          onSubmitEditing={onSubmit}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          style={[styles.input, { fontSize: 18 }]}
          {...qvTestID(testIds.PHONE_NUMBER_INPUT)}
        />
      </FieldFrame>
      {isPickerOpen && (
        <CountryPicker
          countryCode={countryCode}
          onChangeCountry={onChangeCountry}
          onClose={() => setIsPickerOpen(false)}
        />
      )}
    </>
  );
}
