/*
 * Checks that `signInByPassword` turns a passkey failure during the second factor into advice for
 * the user. The rejection of `get` passes through `getPasskey` and the replaced
 * `askForSecondFactor` before it is translated.
 */
import { get } from 'react-native-passkeys';
import { getPasskey } from '@/platform/passkeys';
import { signInByPassword } from './signIn';

/**
 * Jest moves `jest.mock` calls to the top and lets their factories use outer variables only if the
 * name starts with `mock`.
 */
const mockSecondFactor = () => getPasskey({ challenge: 'AA' });
jest.mock('@/services/onboarding/resetOnboarding', () => ({ resetOnboarding: jest.fn() }));
jest.mock('@/services/session/QVAuth', () => ({ QVAuth: { signInWithEmail: jest.fn() } }));
jest.mock('@/services/onboarding/askForSecondFactor', () => ({
  askForSecondFactor: () => mockSecondFactor(),
}));

test.each([
  ['Face ID is turned off', 'ERR_BIOMETRIC', /turn it on .* settings/],
  ['there is none on this phone', 'NoCredentials', /on the device that has it/],
])('says what to do when the account asks for a passkey and %s', async (_, code, text) => {
  jest.mocked(get).mockRejectedValue(Object.assign(new Error(), { code }));
  await expect(signInByPassword('ann@example.com', 'Demo#12345')).rejects.toThrow(text);
});
