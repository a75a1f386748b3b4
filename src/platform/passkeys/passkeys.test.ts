/*
 * Makes the mocked `get` reject with differently shaped errors and checks what `getPasskey` makes
 * of them. The first table expects a message meant for the member, the second an error that
 * `isPasskeyProcessCancelled` recognises.
 */
import { get } from 'react-native-passkeys';
import { getPasskey, isPasskeyProcessCancelled } from '.';

jest.mock('react-native-passkeys', () => ({ create: jest.fn(), get: jest.fn() }));

/** Errors as they are reported on Android, on iOS and in browsers. */
test.each([
  [{ code: 'Passkey Get', message: 'NoCredentials' }, /no passkey .* password/],
  [{ code: 'Passkey Get', message: 'NotConfigured' }, /right now.* password/],
  [{ code: 'Passkey Create', message: 'DomError: InvalidStateError - ' }, /already has a passkey/],
  [{ code: 'ERR_BIOMETRIC', message: 'Biometrics must be enabled' }, /Face ID .* password/],
  [
    { code: 'ERR_UNKNOWN', message: 'The operation couldn’t be completed.' },
    /right now.* password/,
  ],
  [{ name: 'InvalidStateError', message: 'The authenticator was' }, /already has a passkey/],
])('shows our own message for %j', async (details, text) => {
  // Even the rows with a `Passkey Create` code go through `get`. Assigning the fields to a real
  // Error also lets a row override `name`, which browser errors are told apart by.
  jest.mocked(get).mockRejectedValue(Object.assign(new Error(), details));
  await expect(getPasskey({ challenge: 'AA' })).rejects.toThrow(text);
});

test.each([
  { code: 'Passkey Get', message: 'UserCancelled' },
  { code: 'ERR_USER_CANCELLED', message: 'The operation couldn’t be completed.' },
  { name: 'NotAllowedError', message: 'The operation either timed out or was not allowed.' },
])('treats %j as cancelled by the member', async (details) => {
  jest.mocked(get).mockRejectedValue(Object.assign(new Error(), details));
  // Turns the rejection into a plain value, so that the check below can inspect it.
  const failure: unknown = await getPasskey({ challenge: 'AA' }).catch((thrown: unknown) => thrown);
  expect(isPasskeyProcessCancelled(failure)).toBe(true);
});
