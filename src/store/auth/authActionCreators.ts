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
        deviceType: 'android', // every login sends this value, also on iPhones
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
   * Registers a passkey, and signs in with it. Retries if the response is lost. If the first request did succeed, the back end
   * rejects the retry, because it accepts only one second factor for each time the password is entered. The member must then enter
   * the password again.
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
        // Before the account exists, its passkeys can't be listed. Register again instead: the back end accepts the same
        // passkey only once, so any definite result, even a rejection, means that it is registered.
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

  requestPhoneVerificationCode:
    (
      countryDialingCode: string,
      phoneNumber: string,
      emailAddress: string | undefined,
    ): Thunk<Promise<unknown>> =>
    () =>
      retryOnce(() => sendPhonePasscode(countryDialingCode, phoneNumber, emailAddress, appName())),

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

  loginWithSocial:
    (externalId: string, emailAddress: string, pushToken: string | null): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      const { accessToken: externalToken, deviceUuid, oauthProvider } = getState().user;
      const loginRequest = {
        oauthProvider,
        emailAddress,
        externalId,
        externalToken,
        pushToken,
        deviceUuid,
        deviceType: 'android', // every login sends this value, also on iPhones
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

  validateUserToken: (): Thunk<Promise<unknown>> => () =>
    withErrorHandling('validateToken', () => validateToken(appName())),

  /** Resets the store. To sign the member out, call `logOut` from `services/session/logOut` instead. */
  logout() {
    ports.analytics.logout();
    return awaitableAction({ type: 'USER_LOGOUT' });
  },
};
