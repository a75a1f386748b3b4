/*
 * Ready-made sets of `TextInput` props to spread onto a field, so that keyboard, capitalization
 * and autofill hints match for one kind of content. `as const` keeps the literal values, and
 * `satisfies` checks each entry against `TextInputProps` while the keys stay known, so a
 * misspelled kind fails to compile.
 */
import type { TextInputProps } from 'react-native';

/**
 * For text that must stay exactly as typed. The `as const` is needed here too: without it,
 * `autoCapitalize` would widen to `string`, and the entries that spread this object would fail the
 * `satisfies` check.
 */
const withoutCorrection = { autoCapitalize: 'none', autoCorrect: false } as const;

/** Keyboard and autofill settings for each kind of field: `<QVTextField {...fieldKinds.email} />`. */
export const fieldKinds = {
  email: {
    ...withoutCorrection,
    keyboardType: 'email-address',
    autoComplete: 'email',
    textContentType: 'emailAddress',
  },
  /** E-mail address to sign in with. Password managers fill it in together with the password. */
  signInEmail: {
    ...withoutCorrection,
    keyboardType: 'email-address',
    autoComplete: 'username',
    textContentType: 'username',
  },
  password: { ...withoutCorrection, autoComplete: 'current-password', textContentType: 'password' },
  newPassword: {
    ...withoutCorrection,
    autoComplete: 'new-password',
    textContentType: 'newPassword',
  },
  displayName: { ...withoutCorrection, autoComplete: 'off', textContentType: 'nickname' },
  firstName: {
    autoCapitalize: 'words',
    autoCorrect: false,
    autoComplete: 'given-name',
    textContentType: 'givenName',
  },
  lastName: {
    autoCapitalize: 'words',
    autoCorrect: false,
    autoComplete: 'family-name',
    textContentType: 'familyName',
  },
  zipCode: {
    keyboardType: 'number-pad',
    maxLength: 5,
    autoComplete: 'postal-code',
    textContentType: 'postalCode',
  },
  phoneNumber: {
    keyboardType: 'phone-pad',
    autoComplete: 'tel',
    textContentType: 'telephoneNumber',
  },
  smsCode: {
    keyboardType: 'number-pad',
    autoComplete: 'one-time-code',
    textContentType: 'oneTimeCode',
  },
} as const satisfies Record<string, TextInputProps>;
