import { passkeyRegisterStart, passkeySignInStart } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { createPasskey, getPasskey } from '@/platform/passkeys';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getDeviceToken } from '@/services/push/deviceToken';
import { createSignInAttemptGuard } from '@/store/signInAttempt';
import type { LoginResponse } from '@/store/auth/completeLogin';
import { getSavedPasskeyHolders, storePasskeyInSavedList } from '@/store/auth/savedPasskeys';
import { actions, member } from './appStore';
import { deviceId } from './deviceId';
import { deleteOldPushToken, logOut } from './logOut';
import {
  convertToAuthenticationResponseJSON,
  convertToRegistrationResponse,
} from './passkeyResponses';

/** Stores who is about to sign in. Returns the device's push token, or the device id if there is none. */
async function storeIdentity(oauthId: string): Promise<string> {
  const { setOauthProvider, setUserProfile } = actions();
  const deviceToken = await createSignInAttemptGuard()(deleteOldPushToken().then(getDeviceToken));
  await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
  await setUserProfile({ deviceToken, oauthId });
  return deviceToken || deviceId();
}

/** Saves the passkey for the next sign-in. If that fails, the current sign-in continues. */
const rememberPasskey = (email: string, passkeyId: string): Promise<void> =>
  storePasskeyInSavedList(email, passkeyId).catch((failure: unknown) =>
    QVErrorTracker.notify(failure),
  );

/**
 * Sign-in, passkeys and log-out. The methods resolve with the back end's response. They reject if the request fails, and
 * with `AttemptCancelledError` if the user has left the page meanwhile.
 */
export const QVAuth = {
  async signInWithEmail(email: string, password: string): Promise<LoginResponse> {
    const pushToken = await storeIdentity(email);
    return actions().loginWithEmail({ email, password, pushToken });
  },

  async hasPasskey(email: string): Promise<boolean> {
    const startRequest = passkeySignInStart([email], QVConfig.get('appName'));
    return (await createSignInAttemptGuard()(startRequest)).status === 'good';
  },

  /** Without an email address, any account with a passkey on this device can sign in. */
  async signInWithPasskey(email: string): Promise<LoginResponse> {
    const unlessCancelled = createSignInAttemptGuard();
    const accounts = email ? [email] : await getSavedPasskeyHolders();
    const startResponse = await unlessCancelled(
      passkeySignInStart(accounts, QVConfig.get('appName')),
    );
    if (startResponse.status !== 'good') {
      throw new Error(`No passkey users found in server for this email - ${email}`);
    }
    const { assertion, account } = await unlessCancelled(getPasskey(startResponse.signInOptions));
    const oauthId = account || email;
    await storeIdentity(oauthId);
    const response = convertToAuthenticationResponseJSON(assertion);
    const { optionsId } = startResponse;
    const loginResponse = actions().logInWithPasskey({ optionsId, email: oauthId, response });
    void rememberPasskey(oauthId, response.id);
    return loginResponse;
  },

  /** Creates a passkey for the account. With `andSignIn`, also signs in with it. */
  async registerPasskey(email: string, andSignIn: boolean): Promise<void> {
    const unlessCancelled = createSignInAttemptGuard();
    const startRequest = passkeyRegisterStart(email, QVConfig.get('appName'));
    const { currentRegisterOptions } = await unlessCancelled(startRequest);
    // Allow several passkeys per account on one device: the back end's `excludeCredentials` would prevent that.
    const options = { ...currentRegisterOptions, excludeCredentials: [] };
    const credential = await unlessCancelled(createPasskey(options));
    // Signed-in members add passkeys in the settings. Their id must not be replaced by the email address.
    if (!member().isLoggedIn) await storeIdentity(email);
    const response = convertToRegistrationResponse(email, credential);
    const { registerPasskey, registerPasskeyAndSignIn } = actions();
    const registration = andSignIn
      ? registerPasskeyAndSignIn({ email, response })
      : registerPasskey({ email, response, id: response.id });
    void rememberPasskey(email, response.id);
    await registration;
  },

  logOut,
};
