import type { PasskeyAssertion, PasskeyCredential } from '@/platform/passkeys';
import { toBase64Url } from '@/platform/passkeys/base64Url';

const common = { clientExtensionResults: {}, type: 'public-key' } as const;

/** A new passkey in the form in which the back end takes it. */
export const convertToRegistrationResponse = (email: string, credential: PasskeyCredential) => ({
  ...credential,
  ...common,
  response: {
    ...credential.response,
    attestationObject: toBase64Url(credential.response.attestationObject),
    clientDataJSON: toBase64Url(credential.response.clientDataJSON),
  },
  email,
});

/** A sign-in with a passkey in the form in which the back end takes it: it learns from the passkey alone whose it is. */
export const convertToAuthenticationResponseJSON = (assertion: PasskeyAssertion) => ({
  ...assertion,
  ...common,
  response: {
    clientDataJSON: toBase64Url(assertion.response.clientDataJSON),
    authenticatorData: toBase64Url(assertion.response.authenticatorData),
    signature: toBase64Url(assertion.response.signature),
  },
});
