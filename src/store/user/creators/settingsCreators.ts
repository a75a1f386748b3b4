import { getUserDeviceSettings, setForumActivities, userDeviceSetting } from 'quorvane-mendra-core';
import { askTwice } from '@/lib/lostAnswers';
import { appName } from '../../creators';
import { logFailure, orHandleError } from '../../failures';
import { ports } from '../../ports';
import type { Deferred, StoreState } from '../../types';
import { readSettings, type SettingName, type UserSettings } from '../settings';
import type { ChatGroupActivity } from '../types';
import { accountCreators } from './accountCreators';
import { recordCreators } from './recordCreators';

const { setUserSetting, setUserSettings } = recordCreators;

/** What the feed service learns beside the member's new settings: as it was before the request. */
const circumstances = ({ user, util }: StoreState) =>
  [util.matchStatus, user.settings.osPushPermissions] as const;

/** How many switches have been sent, or have been answered. */
let steps = 0;

/** The member's switches as the back end has them after the last one that was sent from here. */
async function readCurrent(deviceUuid: string): Promise<Partial<UserSettings>> {
  const before = steps;
  const settings = readSettings(await getUserDeviceSettings(deviceUuid, appName()));
  return before === steps ? settings : readCurrent(deviceUuid);
}

/**
 * Has the chat service send pushes to this phone, or stop it, as the member's switch says. Without a connection that
 * waits for the next one.
 */
const followMessageSetting = (): Deferred<void> => (dispatch, getState) => {
  const { chat, user } = getState();
  if (!chat.sendbirdConnected) return;
  const isOn = user.settings.pushEnabledForUserInitiatedActions;
  const { enableUserMessageNotificationsForToken, disableUserMessageNotificationsForToken } =
    accountCreators;
  dispatch(
    isOn ? enableUserMessageNotificationsForToken() : disableUserMessageNotificationsForToken(),
  ).catch((failure: unknown) => logFailure('followMessageSetting', failure));
};

export const settingsCreators = {
  followMessageSetting,

  fetchUserSettings:
    (_oauthId: string, deviceUuid: string): Deferred<Promise<void>> =>
    (dispatch, getState) =>
      orHandleError('getUserDeviceSettings', async () => {
        const known = circumstances(getState());
        const settings = await readCurrent(deviceUuid);
        ports.analytics.setUserPropertySettings(settings);
        const { pushEnabledForUserInitiatedActions: assumed } = getState().user.settings;
        await dispatch(setUserSettings(settings));
        if (settings.pushEnabledForUserInitiatedActions !== assumed)
          dispatch(followMessageSetting());
        ports.feeds.updateUser(getState().user, ...known);
      }),

  /** True once the back end has the new value; otherwise the switch goes back. */
  updateUserSetting:
    (setting: SettingName, value: boolean): Deferred<Promise<boolean>> =>
    async (dispatch, getState) => {
      const { deviceUuid, oauthId = '' } = getState().user;
      if (!deviceUuid) throw new Error('deviceUuid cannot be blank');
      const known = circumstances(getState());
      const saved = await orHandleError('userDeviceSetting', async () => {
        steps += 1;
        try {
          await askTwice(() => userDeviceSetting(oauthId, deviceUuid, setting, value, appName()));
        } catch (failure) {
          await dispatch(setUserSetting(setting, !value));
          throw failure;
        } finally {
          steps += 1;
        }
        await dispatch(setUserSetting(setting, value));
        ports.feeds.updateUser(getState().user, ...known);
        return true;
      });
      return saved ?? false;
    },

  setMyForumActivities:
    (activities: ChatGroupActivity[]): Deferred<Promise<unknown>> =>
    async () => {
      try {
        return await setForumActivities(activities, appName());
      } catch (failure) {
        logFailure('setForumActivities', failure);
        return undefined;
      }
    },
};
