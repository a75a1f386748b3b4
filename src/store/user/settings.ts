import type { UserDeviceSettings, UserResponseObject } from 'quorvane-mendra-core';
import { Platform } from 'react-native';
import { isAndroid } from '@/resources/device';
import type { UserState } from './types';

// Up to Android 12, apps may show notifications without asking for permission.
const isPushAllowedByDefault = isAndroid && Number(Platform.Version) < 33;

type Setting = {
  initial: boolean;
  /** Reads the value from the back end's response. Null for settings that the response never includes. */
  read: ((response: UserDeviceSettings) => boolean | undefined) | null;
  /** Whether the setting is turned on when the member allows notifications. */
  isEnabledWithPermission: boolean;
  /** Whether the member's profile includes this setting. If not, the device's value stays when a profile is received. */
  isInProfile?: true;
};

/** All settings of the member. To add a setting, it is enough to add an entry here. */
const definitions = {
  dailyMatch: {
    initial: false,
    isEnabledWithPermission: true,
    read: ({ userAccount }) => userAccount?.settings?.enableDailyMatch,
    isInProfile: true,
  },
  bonusMatch: { initial: false, isEnabledWithPermission: false, read: null, isInProfile: true },
  openToCommunity: {
    initial: true,
    isEnabledWithPermission: false,
    read: ({ userAccount }) => userAccount?.settings?.openToCommunity,
    isInProfile: true,
  },
  showLocation: {
    initial: false,
    isEnabledWithPermission: false,
    read: ({ userAccount }) => userAccount?.settings?.showLocation,
    isInProfile: true,
  },
  pushEnabledForNewsAndTips: {
    initial: isPushAllowedByDefault,
    isEnabledWithPermission: true,
    read: ({ userAccount }) => userAccount?.settings?.pushEnabledForNewsAndTips,
  },
  pushEnabledForGroupsMarketing: {
    initial: isPushAllowedByDefault,
    isEnabledWithPermission: true,
    read: ({ userAccount }) => userAccount?.settings?.pushEnabledForGroupsMarketing,
  },
  emailEnabledForGroupsMarketing: {
    initial: true,
    isEnabledWithPermission: false,
    read: ({ userAccount }) => userAccount?.settings?.emailEnabledForGroupsMarketing,
  },
  pushEnabledForSocial: {
    initial: isPushAllowedByDefault,
    isEnabledWithPermission: false,
    read: (response) => response.pushEnabledForSocial,
  },
  pushEnabledForUserInitiatedActions: {
    initial: isPushAllowedByDefault,
    isEnabledWithPermission: true,
    read: (response) => response.pushEnabledForUserInitiatedActions,
  },
  /** Whether the operating system allows notifications. */
  osPushPermissions: {
    initial: isPushAllowedByDefault,
    isEnabledWithPermission: false,
    read: null,
  },
} satisfies Record<string, Setting>;

export type SettingName = keyof typeof definitions;
export type UserSettings = Record<SettingName, boolean>;

const definitionEntries = Object.entries<Setting>(definitions) as [SettingName, Setting][];

export const initialSettings = Object.fromEntries(
  definitionEntries.map(([name, { initial }]) => [name, initial]),
) as UserSettings;

/** Settings that are turned on, in this order, when the member allows notifications. */
export const settingsEnabledWithPermission = definitionEntries.flatMap(
  ([name, { isEnabledWithPermission }]) => (isEnabledWithPermission ? name : []),
);

/** Converts the back end's response. If the value of a setting is missing, the setting is off. */
export const readSettings = (response: UserDeviceSettings): Partial<UserSettings> =>
  Object.fromEntries(
    definitionEntries.flatMap(([name, { read }]) =>
      read ? [[name, read(response) ?? false]] : [],
    ),
  );

type ProfileSwitches = Pick<UserState, 'settings' | 'matchPaused'>;

/**
 * Returns the settings that changed while a profile was requested, including whether the daily match is paused. The response
 * may still contain their old values. Settings that profiles don't contain are left out.
 */
export const getChangedSettings = (
  before: ProfileSwitches,
  now: ProfileSwitches,
): Partial<UserResponseObject> => ({
  ...Object.fromEntries(
    definitionEntries.flatMap(([name, { isInProfile }]) =>
      isInProfile && before.settings[name] !== now.settings[name]
        ? [[name, now.settings[name]]]
        : [],
    ),
  ),
  ...(before.matchPaused !== now.matchPaused && { matchPaused: now.matchPaused }),
});

/** Merges the settings of a received profile into the member's settings. */
export const mergeProfileSettings = (
  current: UserSettings,
  profile: Partial<UserSettings>,
): UserSettings => {
  const profileSettings = definitionEntries.flatMap(([name, { isInProfile }]) =>
    isInProfile && profile[name] !== undefined ? [[name, profile[name]]] : [],
  );
  return { ...current, ...Object.fromEntries(profileSettings) };
};
