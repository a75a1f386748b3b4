import { getUserDeviceSettings, setForumActivities, userDeviceSetting } from 'quorvane-mendra-core';
import { retryOnce } from '@/lib/lostResponses';
import { appName } from '../../creators';
import { logFailure, withErrorHandling } from '../../failures';
import { ports } from '../../ports';
import type { Thunk, StoreState } from '../../types';
import { readSettings, type SettingName, type UserSettings } from '../settings';
import type { ChatGroupActivity } from '../types';
import { accountCreators } from './accountCreators';
import { recordCreators } from './recordCreators';

const { setUserSetting, setUserSettings } = recordCreators;

/** Returns the arguments that `feeds.updateUser` needs besides the member's record. */
const getFeedContext = ({ user, util }: StoreState) =>
  [util.matchStatus, user.settings.osPushPermissions] as const;

/** Changes whenever an update of a setting starts or ends. */
let settingsVersion = 0;

/** Fetches the member's settings, again if a setting was updated while the request was pending. */
async function fetchCurrentSettings(deviceUuid: string): Promise<Partial<UserSettings>> {
  const versionBefore = settingsVersion;
  const settings = readSettings(await getUserDeviceSettings(deviceUuid, appName()));
  return versionBefore === settingsVersion ? settings : fetchCurrentSettings(deviceUuid);
}

/**
 * Enables or disables pushes for chat messages on this device, depending on the member's setting. Does nothing while the chat
 * is disconnected; it is called again on the next connection.
 */
const applyChatPushSetting = (): Thunk<void> => (dispatch, getState) => {
  const { chat, user } = getState();
  if (!chat.sendbirdConnected) return;
  const isOn = user.settings.pushEnabledForUserInitiatedActions;
  const { enableUserMessageNotificationsForToken, disableUserMessageNotificationsForToken } =
    accountCreators;
  dispatch(
    isOn ? enableUserMessageNotificationsForToken() : disableUserMessageNotificationsForToken(),
  ).catch((failure: unknown) => logFailure('applyChatPushSetting', failure));
};

export const settingsCreators = {
  applyChatPushSetting,

  fetchUserSettings:
    (_oauthId: string, deviceUuid: string): Thunk<Promise<void>> =>
    (dispatch, getState) =>
      withErrorHandling('getUserDeviceSettings', async () => {
        const feedContext = getFeedContext(getState());
        const settings = await fetchCurrentSettings(deviceUuid);
        ports.analytics.setUserPropertySettings(settings);
        const { pushEnabledForUserInitiatedActions: previousValue } = getState().user.settings;
        await dispatch(setUserSettings(settings));
        if (settings.pushEnabledForUserInitiatedActions !== previousValue)
          dispatch(applyChatPushSetting());
        ports.feeds.updateUser(getState().user, ...feedContext);
      }),

  /**
   * Saves a setting at the back end. Screens show the new value before it is saved, so it's reverted if the request fails.
   * Resolves with false if the session has ended.
   */
  updateUserSetting:
    (setting: SettingName, value: boolean): Thunk<Promise<boolean>> =>
    async (dispatch, getState) => {
      const { deviceUuid, oauthId = '' } = getState().user;
      if (!deviceUuid) throw new Error('deviceUuid cannot be blank');
      const feedContext = getFeedContext(getState());
      const isSaved = await withErrorHandling('userDeviceSetting', async () => {
        settingsVersion += 1;
        try {
          await retryOnce(() => userDeviceSetting(oauthId, deviceUuid, setting, value, appName()));
        } catch (failure) {
          await dispatch(setUserSetting(setting, !value));
          throw failure;
        } finally {
          settingsVersion += 1;
        }
        await dispatch(setUserSetting(setting, value));
        ports.feeds.updateUser(getState().user, ...feedContext);
        return true;
      });
      return isSaved ?? false;
    },

  /** Saves the times of the member's last visits to groups at the back end. */
  setMyForumActivities:
    (activities: ChatGroupActivity[]): Thunk<Promise<unknown>> =>
    async () => {
      try {
        return await setForumActivities(activities, appName());
      } catch (failure) {
        logFailure('setForumActivities', failure);
        return undefined;
      }
    },
};
