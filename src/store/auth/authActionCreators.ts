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
import { isUncertain } from '@/lib/failures';
import { askTwice, doOnce } from '@/lib/lostAnswers';
import { constants } from '@/resources/constants';
import { thisAttempt } from '../attempt';
import { appName, setter } from '../creators';
import { logFailure, orHandleError } from '../failures';
import { ports } from '../ports';
import type { Deferred } from '../types';
import { recordCreators } from '../user/creators/recordCreators';
import { completeLogin, keepTokens, takeOverLists, type LoginReply } from './completeLogin';

const { setUserProfile } = recordCreators;

type PasskeyAnswer = { email: string; response: object };
type PhoneCode = {
  isSignIn: boolean;
  passcode: string;
  countryDialingCode: string;
  phoneNumber: string;
  emailAddress: string;
};

/** Asks the back end for a step of the way in. Fails with `AttemptOver` when nobody waits for its answer any more. */
async function ask<Reply>(operation: string, request: Promise<Reply>): Promise<Reply> {
  try {
    return await thisAttempt()(request);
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
    }): Deferred<Promise<LoginReply>> =>
    async (dispatch, getState) => {
      const loginRequest = {
        oauthProvider: constants.OAUTH_PROVIDER_QUORVANE,
        emailAddress: email,
        externalId: email,
        password,
        pushToken,
        deviceUuid: getState().user.deviceUuid,
        deviceType: 'android',
      };
      const request = askTwice(() => nativeLogin(loginRequest, appName()));
      const reply: LoginReply = await ask('nativeLogin', request);
      await dispatch(completeLogin(reply, { email, password, oauthId: email }));
      return reply;
    },

  logInWithPasskey:
    ({
      optionsId,
      email,
      response,
    }: PasskeyAnswer & { optionsId: string }): Deferred<Promise<LoginReply>> =>
    async (dispatch) => {
      const request = passkeySignInFinish(optionsId, email, response, appName());
      const reply: LoginReply = await ask('passkeySignInFinish', request);
      await dispatch(completeLogin(reply, { email, oauthId: email }));
      return reply;
    },

  /** The password counts for one second factor. Asked again, the back end tells whether it has to be given anew. */
  registerPasskeyAndSignIn:
    ({ email, response }: PasskeyAnswer): Deferred<Promise<LoginReply>> =>
    async (dispatch) => {
      const request = askTwice(() => passkeyRegisterFinishAndLogin(email, response, appName()));
      const reply: LoginReply = await ask('passkeyRegisterFinishAndLogin', request);
      await dispatch(completeLogin(reply, { email, oauthId: email }));
      return reply;
    },

  registerPasskey:
    ({ email, response, id }: PasskeyAnswer & { id: string }): Deferred<Promise<void>> =>
    (_dispatch, getState) => {
      const register = () => passkeyRegisterFinish(email, response, appName());
      const isRegistered = async () => {
        if (getState().user.isLoggedIn) {
          return (await getPasskeys(appName())).some(({ credentialId }) => credentialId === id);
        }
        // Nobody can be asked before there is an account. But it is taken once, and refused the second time.
        await register().catch((failure: unknown) => {
          if (isUncertain(failure)) throw failure;
        });
        return true;
      };
      return ask('passkeyRegisterFinish', doOnce(register, isRegistered));
    },

  /** The password waits in memory for the end of sign-up. */
  validateEmailAndPassword:
    (email: string, password: string, _confirmation?: string): Deferred<Promise<BaseData>> =>
    async (dispatch) => {
      const request = validateEmailRegInfo(email, password, appName());
      const reply = await ask('validateEmailRegInfo', request);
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
      askTwice(() => sendPhonePasscode(countryDialingCode, phoneNumber, emailAddress, appName())),

  verifyPhoneVerificationCode:
    ({
      isSignIn,
      passcode,
      countryDialingCode,
      phoneNumber,
      emailAddress,
    }: PhoneCode): Deferred<Promise<unknown>> =>
    async (dispatch) => {
      const phone = [countryDialingCode, phoneNumber, passcode] as const;
      if (!isSignIn)
        return ask('verifyPhonePasscode', verifyPhonePasscode(...phone, emailAddress, appName()));
      const request = verifyPhonePasscodeAndLogin(...phone, appName(), emailAddress);
      const tokens = await ask('verifyPhonePasscodeAndLogin', request);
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
      const reply: LoginReply = await ask('nativeLogin', nativeLogin(loginRequest, appName()));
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
