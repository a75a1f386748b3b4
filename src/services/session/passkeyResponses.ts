import type { PasskeyAssertion, PasskeyCredential } from '@/platform/passkeys';
import { toBase64Url } from '@/platform/passkeys/base64Url';

const commonFields = { clientExtensionResults: {}, type: 'public-key' } as const;

/** Converts a new passkey to the format of the back end. */
export const convertToRegistrationResponse = (email: string, credential: PasskeyCredential) => ({
  ...credential,
  ...commonFields,
  response: {
    ...credential.response,
    attestationObject: toBase64Url(credential.response.attestationObject),
    clientDataJSON: toBase64Url(credential.response.clientDataJSON),
  },
  email,
});

/** Converts a passkey sign-in to the format of the back end. Omits `userHandle`: the passkey itself identifies the member. */
export const convertToAuthenticationResponseJSON = (assertion: PasskeyAssertion) => ({
  ...assertion,
  ...commonFields,
  response: {
    clientDataJSON: toBase64Url(assertion.response.clientDataJSON),
    authenticatorData: toBase64Url(assertion.response.authenticatorData),
    signature: toBase64Url(assertion.response.signature),
  },
});
