import type { PasskeyAssertion, PasskeyCredential } from '@/platform/passkeys';
import { base64UrlToText, encodedOnce } from '@/platform/passkeys/base64Url';
import {
  convertToAuthenticationResponseJSON,
  convertToRegistrationResponse,
} from './passkeyResponses';

test('binary values reach the back end in the web-safe alphabet, whatever the phone gave', () => {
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
  expect(convertToRegistrationResponse('ann@example.com', credential)).toMatchObject({
    id: 'key',
    email: 'ann@example.com',
    response: { attestationObject: 'a-b_cQ', clientDataJSON: '__8' },
  });
});

test('an account’s address is encoded for the phone, and only once', () => {
  const encoded = encodedOnce('zoë@example.com');
  expect(encodedOnce(encoded)).toBe(encoded);
  expect(base64UrlToText(encoded)).toBe('zoë@example.com');
});
