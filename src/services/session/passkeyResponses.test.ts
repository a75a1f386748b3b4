/*
 * Checks that both passkey converters turn binary fields into unpadded base64url, and that the
 * email encoding can be applied twice without harm. The inputs mix standard base64 with base64url,
 * so each expected value shows what the conversion changes or leaves alone.
 */
import type { PasskeyAssertion, PasskeyCredential } from '@/platform/passkeys';
import { base64UrlToText, ensureBase64Url } from '@/platform/passkeys/base64Url';
import {
  convertToAuthenticationResponseJSON,
  convertToRegistrationResponse,
} from './passkeyResponses';

test('converts binary values to base64url, whichever encoding the phone uses', () => {
  // `a+b/cQ==` must become `a-b_cQ`: `+` turns into `-`, `/` into `_`, and the padding goes.
  // `authenticatorData` already has that form and must stay as it is.
  const assertion = {
    id: 'key',
    type: 'public-key',
    response: {
      clientDataJSON: 'a+b/cQ==',
      authenticatorData: 'a-b_cQ',
      signature: '//8=',
      userHandle: 'YW5u',
    },
  } as PasskeyAssertion;
  // `toEqual` fails on an extra defined property, so this also proves that `userHandle` is left
  // out.
  expect(convertToAuthenticationResponseJSON(assertion)).toEqual({
    id: 'key',
    type: 'public-key',
    clientExtensionResults: {},
    response: { clientDataJSON: 'a-b_cQ', authenticatorData: 'a-b_cQ', signature: '__8' },
  });

  const credential = {
    id: 'key',
    response: { attestationObject: 'a+b/cQ==', clientDataJSON: '//8=' },
  } as PasskeyCredential;
  // `toMatchObject` checks just the listed fields, so the added `type` and
  // `clientExtensionResults` may be present.
  expect(convertToRegistrationResponse('ann@example.com', credential)).toMatchObject({
    id: 'key',
    email: 'ann@example.com',
    response: { attestationObject: 'a-b_cQ', clientDataJSON: '__8' },
  });
});

test('encodes the email address for the phone, and never twice', () => {
  const encoded = ensureBase64Url('zoë@example.com');
  expect(ensureBase64Url(encoded)).toBe(encoded);
  // The `ë` shows that text outside ASCII survives the round trip.
  expect(base64UrlToText(encoded)).toBe('zoë@example.com');
});
