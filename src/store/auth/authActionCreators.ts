import {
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
import { constants } from '@/resources/constants';
import { appName, setter } from '../creators';
import { logFailure, orHandleError } from '../failures';
import { ports } from '../ports';
import type { Deferred } from '../types';
import { recordCreators } from '../user/creators/recordCreators';
import { completeLogin, keepTokens, takeOverLists, type LoginReply } from './completeLogin';

const { setUserProfile } = recordCreators;

type OnSuccess<Reply> = (reply: Reply) => void;
type OnError = (failure: unknown) => void;

/** Tells the outcome by callback and never rejects. */
async function report<Reply>(
  operation: string,
  run: () => Promise<Reply>,
  onSuccess: OnSuccess<Reply> | undefined,
  onError: OnError,
): Promise<void> {
  try {
    const reply = await run();
    onSuccess?.(reply);
  } catch (failure) {
    logFailure(operation, failure);
    onError(failure);
  }
}

export const authActionCreators = {
  loginWithEmail:
    (
      email: string,
      password: string,
      pushToken: string | null,
      onSuccess: OnSuccess<LoginReply>,
      onError: OnError,
    ): Deferred<Promise<void>> =>
    (dispatch, getState) => {
      const logIn = async () => {
        const loginRequest = {
          oauthProvider: constants.OAUTH_PROVIDER_QUORVANE,
          emailAddress: email,
          externalId: email,
          password,
          pushToken,
          deviceUuid: getState().user.deviceUuid,
          deviceType: 'android',
        };
        const reply = await nativeLogin(loginRequest, appName());
        await dispatch(completeLogin(reply, { email, password, oauthId: email }));
        return reply;
      };
      return report('nativeLogin', logIn, onSuccess, onError);
    },

  logInWithPasskey:
    (
      optionsId: string,
      email: string,
      response: object,
      onSuccess: OnSuccess<LoginReply>,
      onError: OnError,
    ): Deferred<Promise<void>> =>
    (dispatch) => {
      const logIn = async () => {
        const reply = await passkeySignInFinish(optionsId, email, response, appName());
        await dispatch(completeLogin(reply, { email, oauthId: email }));
        return reply;
      };
      return report('passkeySignInFinish', logIn, onSuccess, onError);
    },

  registerPasskeyAndSignIn:
    (
      email: string,
      response: object,
      onSuccess: OnSuccess<LoginReply> | undefined,
      onError: OnError,
    ): Deferred<Promise<void>> =>
    (dispatch) => {
      const register = async () => {
        const reply = await passkeyRegisterFinishAndLogin(email, response, appName());
        await dispatch(completeLogin(reply, { email, oauthId: email }));
        return reply;
      };
      return report('passkeyRegisterFinishAndLogin', register, onSuccess, onError);
    },

  registerPasskey:
    (
      email: string,
      response: object,
      onSuccess: OnSuccess<{ verified: boolean }> | undefined,
      onError: OnError,
    ): Deferred<Promise<void>> =>
    () => {
      const register = () => passkeyRegisterFinish(email, response, appName());
      return report('passkeyRegisterFinish', register, onSuccess, onError);
    },

  /** The password waits in memory for the end of sign-up. */
  validateEmailAndPassword:
    (email: string, password: string, _confirmation?: string): Deferred<Promise<BaseData>> =>
    async (dispatch) => {
      const reply = await validateEmailRegInfo(email, password, appName());
      await dispatch(setUserProfile({ email, password, oauthId: email }));
      await dispatch(takeOverLists(reply));
      return reply;
    },

  requestPhoneVerificationCode:
    (
      countryDialingCode: string,
      phoneNumber: string,
      emailAddress: string | undefined,
    ): Deferred<Promise<unknown>> =>
    () =>
      sendPhonePasscode(countryDialingCode, phoneNumber, emailAddress, appName()),

  verifyPhoneVerificationCode:
    (
      isSignIn: boolean,
      passcode: string,
      countryDialingCode: string,
      phoneNumber: string,
      emailAddress: string,
    ): Deferred<Promise<unknown>> =>
    async (dispatch) => {
      const phone = [countryDialingCode, phoneNumber, passcode] as const;
      if (!isSignIn) return verifyPhonePasscode(...phone, emailAddress, appName());
      const tokens = await verifyPhonePasscodeAndLogin(...phone, appName(), emailAddress);
      await dispatch(keepTokens(tokens));
      const { accessToken, sendbirdToken: sendBirdAccessToken, streamToken } = tokens;
      return dispatch(setUserProfile({ accessToken, streamToken, sendBirdAccessToken }));
    },

  loginWithSocial:
    (externalId: string, emailAddress: string, pushToken: string | null): Deferred<Promise<void>> =>
    async (dispatch, getState) => {
      const { accessToken: externalToken, deviceUuid, oauthProvider } = getState().user;
      const loginRequest = {
        oauthProvider,
        emailAddress,
        externalId,
        externalToken,
        pushToken,
        deviceUuid,
        deviceType: 'android',
      };
      const reply: LoginReply = await nativeLogin(loginRequest, appName());
      await dispatch(keepTokens(reply));
      await dispatch(takeOverLists(reply));
      await dispatch(
        setUserProfile({
          accessToken: reply.accessToken,
          oauthProvider: constants.OAUTH_PROVIDER_QUORVANE,
          oauthId: reply.userAccount.externalId,
        }),
      );
    },

  validateUserToken: (): Deferred<Promise<unknown>> => () =>
    orHandleError('validateToken', () => validateToken(appName())),

  logout() {
    ports.analytics.logout();
    return setter({ type: 'USER_LOGOUT' });
  },
};
