import {
  addOrUpdateDevice,
  deleteMyUser,
  nativeLogout,
  refreshSendBirdToken,
  refreshStreamToken,
  requestResetPasswordEmail,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { retryOnce } from '@/lib/lostResponses';
import { isAndroid, isIOS } from '@/resources/device';
import { appName } from '../../creators';
import { withErrorHandling } from '../../failures';
import { ports } from '../../ports';
import type { Thunk } from '../../types';
import { recordCreators } from './recordCreators';

const { setSendbirdToken, setUserProfile } = recordCreators;

/** On iPhones the chat service sends its pushes directly through Apple, so it needs the APNs token. */
const getChatPushToken = () => (isIOS ? ports.push.getApnsToken() : ports.push.getToken());

/** Action creators for the account, its tokens and the device. */
export const accountCreators = {
  /** Signs out at the back end only. `logout` resets the app's state. */
  logoutUser: (): Thunk<Promise<unknown>> => (_dispatch, getState) =>
    nativeLogout(getState().user.deviceUuid, appName()),

  /** Deletes the signed-in member's account at the back end. */
  deleteUser: (): Thunk<Promise<unknown>> => () => deleteMyUser(appName()),

  /** Requests an email with which the user can choose a new password. */
  resetPassword:
    (emailAddress: string): Thunk<Promise<unknown>> =>
    () =>
      retryOnce(() => requestResetPasswordEmail(emailAddress, appName())),

  addCaregiverEmail:
    (email: string): Thunk<Promise<unknown>> =>
    () =>
      retryOnce(() => ports.api.post('/caregiverEmail', { email })),

  /** Registers the device. Without a push token it receives no more pushes. Rejects if no member is signed in. */
  updateDeviceToken:
    (oauthId: string | undefined, pushToken: string | null): Thunk<Promise<unknown>> =>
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
      return retryOnce(() => addOrUpdateDevice(device, appName()));
    },

  /** Fetches and stores a new chat token. Resolves with the token, or with the whole response if there is none in it. */
  refreshSendbirdToken: (): Thunk<Promise<unknown>> => (dispatch) =>
    withErrorHandling('refreshSendBirdToken', async () => {
      const response = await refreshSendBirdToken(appName());
      if (!response?.sendbirdToken) return response;
      await dispatch(setSendbirdToken(response.sendbirdToken));
      return response.sendbirdToken;
    }),

  /** Fetches and stores a new token for the feed service. */
  refreshStreamToken: (): Thunk<Promise<unknown>> => async (dispatch, getState) => {
    const response = await refreshStreamToken(getState().user.oauthId ?? '', appName());
    if (!response?.streamToken) return response;
    return dispatch(setUserProfile({ streamToken: response.streamToken }));
  },

  /** Enables pushes for chat messages on this device. Does nothing if the device has no push token. */
  enableUserMessageNotificationsForToken: (): Thunk<Promise<void>> => async (dispatch) => {
    const token = await getChatPushToken();
    if (!token) {
      console.warn('The push token failed to register with the chat service. null token.');
      return;
    }
    if (isIOS) dispatch({ type: 'SET_USER_APNS_TOKEN', data: token });
    await ports.chat.registerPushToken(token);
  },

  /** Disables pushes for chat messages on this device. */
  disableUserMessageNotificationsForToken: (): Thunk<Promise<void>> => async () => {
    const token = await getChatPushToken();
    if (token) await ports.chat.unregisterPushToken(token);
  },
};
