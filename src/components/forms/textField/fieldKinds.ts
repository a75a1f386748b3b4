import type { TextInputProps } from 'react-native';

const asTyped = { autoCapitalize: 'none', autoCorrect: false } as const;

/** The keyboard and the autofill for what a field asks: `<QVTextField {...fieldKinds.email} />`. */
export const fieldKinds = {
  email: {
    ...asTyped,
    keyboardType: 'email-address',
    autoComplete: 'email',
    textContentType: 'emailAddress',
  },
  /** The address that one signs in with: password managers fill it together with the password. */
  signInEmail: {
    ...asTyped,
    keyboardType: 'email-address',
    autoComplete: 'username',
    textContentType: 'username',
  },
  password: { ...asTyped, autoComplete: 'current-password', textContentType: 'password' },
  newPassword: { ...asTyped, autoComplete: 'new-password', textContentType: 'newPassword' },
  displayName: { ...asTyped, autoComplete: 'off', textContentType: 'nickname' },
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
  textedCode: {
    keyboardType: 'number-pad',
    autoComplete: 'one-time-code',
    textContentType: 'oneTimeCode',
  },
} as const satisfies Record<string, TextInputProps>;
