import {
  getPasskeys,
  nativeLogin,
  passkeyRegisterFinish,
  passkeyRegisterFinishAndLogin,
  passkeySignInFinish,
  sendPhonePasscode,
  validateEmailRegInfo,
  validateToken,
  verifyPhonePasscode,
  verifyPhonePasscodeAndLogin,
  type BaseData,
} from 'quorvane-mendra-core';
import { mayHaveSucceeded } from '@/lib/failures';
import { retryOnce, sendOnce } from '@/lib/lostResponses';
import { constants } from '@/resources/constants';
import { createSignInAttemptGuard } from '../signInAttempt';
import { appName, awaitableAction } from '../creators';
import { logFailure, withErrorHandling } from '../failures';
import { ports } from '../ports';
import type { Thunk } from '../types';
import { recordCreators } from '../user/creators/recordCreators';
import { completeLogin, saveTokens, saveOptionLists, type LoginResponse } from './completeLogin';

const { setUserProfile } = recordCreators;

type PasskeyResponse = { email: string; response: object };
type PhoneCode = {
  isSignIn: boolean;
  passcode: string;
  countryDialingCode: string;
  phoneNumber: string;
  emailAddress: string;
};

/**
 * Awaits the response to a sign-in or sign-up request, and logs errors. Rejects with `AttemptCancelledError` if the user has
 * cancelled the attempt meanwhile.
 */
async function awaitAuthResponse<Result>(
  operation: string,
  request: Promise<Result>,
): Promise<Result> {
  try {
    return await createSignInAttemptGuard()(request);
  } catch (failure) {
    logFailure(operation, failure);
    throw failure;
  }
}

export const authActionCreators = {
  loginWithEmail:
    ({
      email,
      password,
      pushToken,
    }: {
      email: string;
      password: string;
      pushToken: string | null;
    }): Thunk<Promise<LoginResponse>> =>
    async (dispatch, getState) => {
      const loginRequest = {
        oauthProvider: constants.OAUTH_PROVIDER_QUORVANE,
        emailAddress: email,
        externalId: email,
        password,
        pushToken,
        deviceUuid: getState().user.deviceUuid,
        deviceType: 'android', // the back end expects this from all phones; `updateDeviceToken` sends the actual system
      };
      const request = retryOnce(() => nativeLogin(loginRequest, appName()));
      const loginResponse: LoginResponse = await awaitAuthResponse('nativeLogin', request);
      await dispatch(completeLogin(loginResponse, { email, password, oauthId: email }));
      return loginResponse;
    },

  logInWithPasskey:
    ({
      optionsId,
      email,
      response,
    }: PasskeyResponse & { optionsId: string }): Thunk<Promise<LoginResponse>> =>
    async (dispatch) => {
      const request = passkeySignInFinish(optionsId, email, response, appName());
      const loginResponse: LoginResponse = await awaitAuthResponse('passkeySignInFinish', request);
      await dispatch(completeLogin(loginResponse, { email, oauthId: email }));
      return loginResponse;
    },

  /**
   * Registers a passkey, and signs in with it. Retries if the response is lost. The passkey is the second factor, and only one is
   * accepted each time the password is entered. So if the first request did succeed, the back end rejects the retry, and the member
   * must enter the password again.
   */
  registerPasskeyAndSignIn:
    ({ email, response }: PasskeyResponse): Thunk<Promise<LoginResponse>> =>
    async (dispatch) => {
      const request = retryOnce(() => passkeyRegisterFinishAndLogin(email, response, appName()));
      const loginResponse: LoginResponse = await awaitAuthResponse(
        'passkeyRegisterFinishAndLogin',
        request,
      );
      await dispatch(completeLogin(loginResponse, { email, oauthId: email }));
      return loginResponse;
    },

  registerPasskey:
    ({ email, response, id }: PasskeyResponse & { id: string }): Thunk<Promise<void>> =>
    (_dispatch, getState) => {
      const register = () => passkeyRegisterFinish(email, response, appName());
      const isRegistered = async () => {
        if (getState().user.isLoggedIn) {
          return (await getPasskeys(appName())).some(({ credentialId }) => credentialId === id);
        }
        // Before the account exists, its passkeys can't be listed. Register again instead: if this succeeds, the passkey is
        // registered now. If the back end refuses it, it was registered the first time, because the same passkey is accepted
        // only once. Only after a lost response or a server error, it stays unclear.
        await register().catch((failure: unknown) => {
          if (mayHaveSucceeded(failure)) throw failure;
        });
        return true;
      };
      return awaitAuthResponse('passkeyRegisterFinish', sendOnce(register, isRegistered));
    },

  /** Checks the data of a new account, and stores it for the next steps of the sign-up. The password is only kept in memory. */
  validateEmailAndPassword:
    (email: string, password: string, _confirmation?: string): Thunk<Promise<BaseData>> =>
    async (dispatch) => {
      const request = validateEmailRegInfo(email, password, appName());
      const baseData = await awaitAuthResponse('validateEmailRegInfo', request);
      await dispatch(setUserProfile({ email, password, oauthId: email }));
      await dispatch(saveOptionLists(baseData));
      return baseData;
    },

  /** Sends a code to the phone number. */
  requestPhoneVerificationCode:
    (
      countryDialingCode: string,
      phoneNumber: string,
      emailAddress: string | undefined,
    ): Thunk<Promise<unknown>> =>
    () =>
      retryOnce(() => sendPhonePasscode(countryDialingCode, phoneNumber, emailAddress, appName())),

  /** Checks the code that was sent to the phone. With `isSignIn`, also stores the member's tokens from the response. */
  verifyPhoneVerificationCode:
    ({
      isSignIn,
      passcode,
      countryDialingCode,
      phoneNumber,
      emailAddress,
    }: PhoneCode): Thunk<Promise<unknown>> =>
    async (dispatch) => {
      const phoneAndCode = [countryDialingCode, phoneNumber, passcode] as const;
      if (!isSignIn)
        return awaitAuthResponse(
          'verifyPhonePasscode',
          verifyPhonePasscode(...phoneAndCode, emailAddress, appName()),
        );
      const request = verifyPhonePasscodeAndLogin(...phoneAndCode, appName(), emailAddress);
      const tokens = await awaitAuthResponse('verifyPhonePasscodeAndLogin', request);
      await dispatch(saveTokens(tokens));
      const { accessToken, sendbirdToken: sendBirdAccessToken, streamToken } = tokens;
      return dispatch(setUserProfile({ accessToken, streamToken, sendBirdAccessToken }));
    },

  /** Signs in with an account of Facebook, Google or Apple. Not called by this app, but kept for its sister apps. */
  loginWithSocial:
    (externalId: string, emailAddress: string, pushToken: string | null): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      // Until the sign-in has succeeded, `accessToken` contains the other provider's token.
      const { accessToken: externalToken, deviceUuid, oauthProvider } = getState().user;
      const loginRequest = {
        oauthProvider,
        emailAddress,
        externalId,
        externalToken,
        pushToken,
        deviceUuid,
        deviceType: 'android', // the back end expects this from all phones; `updateDeviceToken` sends the actual system
      };
      const loginResponse: LoginResponse = await awaitAuthResponse(
        'nativeLogin',
        nativeLogin(loginRequest, appName()),
      );
      await dispatch(saveTokens(loginResponse));
      await dispatch(saveOptionLists(loginResponse));
      await dispatch(
        setUserProfile({
          accessToken: loginResponse.accessToken,
          oauthProvider: constants.OAUTH_PROVIDER_QUORVANE,
          oauthId: loginResponse.userAccount.externalId,
        }),
      );
    },

  /** Checks with the back end whether the session is still valid. If it isn't, the member is signed out. */
  validateUserToken: (): Thunk<Promise<unknown>> => () =>
    withErrorHandling('validateToken', () => validateToken(appName())),

  /** Resets the store. To sign the member out, call `logOut` from `services/session/logOut` instead. */
  logout() {
    ports.analytics.logout();
    return awaitableAction({ type: 'USER_LOGOUT' });
  },
};
