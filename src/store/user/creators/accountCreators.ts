import {
  addOrUpdateDevice,
  deleteMyUser,
  nativeLogout,
  refreshSendBirdToken,
  refreshStreamToken,
  requestResetPasswordEmail,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { askTwice } from '@/lib/lostAnswers';
import { isAndroid, isIOS } from '@/resources/device';
import { appName } from '../../creators';
import { orHandleError } from '../../failures';
import { ports } from '../../ports';
import type { Deferred } from '../../types';
import { recordCreators } from './recordCreators';

const { setSendbirdToken, setUserProfile } = recordCreators;

/** The chat service reaches iPhones through Apple's own service. */
const chatToken = () => (isIOS ? ports.push.getApnsToken() : ports.push.getToken());

/** Creators for the account, its tokens and the member's phone. */
export const accountCreators = {
  /** Signs this phone off at the back end; the app's own log-out is another step. */
  logoutUser: (): Deferred<Promise<unknown>> => (_dispatch, getState) =>
    nativeLogout(getState().user.deviceUuid, appName()),

  deleteUser: (): Deferred<Promise<unknown>> => () => deleteMyUser(appName()),

  resetPassword:
    (emailAddress: string): Deferred<Promise<unknown>> =>
    () =>
      askTwice(() => requestResetPasswordEmail(emailAddress, appName())),

  addCaregiverEmail:
    (email: string): Deferred<Promise<unknown>> =>
    () =>
      askTwice(() => ports.api.post('/caregiverEmail', { email })),

  /** Without a push token the phone gets no more pushes. */
  updateDeviceToken:
    (oauthId: string | undefined, pushToken: string | null): Deferred<Promise<unknown>> =>
    async (_dispatch, getState) => {
      const { accessToken, apnsToken, deviceUuid } = getState().user;
      if (!oauthId || !accessToken) return Promise.reject();
      if (!deviceUuid) {
        console.warn('deviceUuid is blank');
        throw new Error('deviceUuid cannot be blank');
      }
      const device = {
        _id: deviceUuid,
        os: isAndroid ? ('android' as const) : ('ios' as const),
        pushToken,
        apnsToken,
        loggedIn: true,
        appVersion: QVConfig.get('appVersion'),
      };
      return askTwice(() => addOrUpdateDevice(device, appName()));
    },

  /** Gives the new chat token. A reply that holds none is given as it came. */
  refreshSendbirdToken: (): Deferred<Promise<unknown>> => (dispatch) =>
    orHandleError('refreshSendBirdToken', async () => {
      const reply = await refreshSendBirdToken(appName());
      if (!reply?.sendbirdToken) return reply;
      await dispatch(setSendbirdToken(reply.sendbirdToken));
      return reply.sendbirdToken;
    }),

  refreshStreamToken: (): Deferred<Promise<unknown>> => async (dispatch, getState) => {
    const reply = await refreshStreamToken(getState().user.oauthId ?? '', appName());
    if (!reply?.streamToken) return reply;
    return dispatch(setUserProfile({ streamToken: reply.streamToken }));
  },

  /** Lets the chat service send the member's messages to this phone, unless it can't be reached by pushes. */
  enableUserMessageNotificationsForToken: (): Deferred<Promise<void>> => async (dispatch) => {
    const token = await chatToken();
    if (!token) {
      console.warn('The push token failed to register with the chat service. null token.');
      return;
    }
    if (isIOS) dispatch({ type: 'SET_USER_APNS_TOKEN', data: token });
    await ports.chat.registerPushToken(token);
  },

  disableUserMessageNotificationsForToken: (): Deferred<Promise<void>> => async () => {
    const token = await chatToken();
    if (token) await ports.chat.unregisterPushToken(token);
  },
};
