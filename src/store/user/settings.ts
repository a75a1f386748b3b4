import type { UserDeviceSettings, UserResponseObject } from 'quorvane-mendra-core';
import { Platform } from 'react-native';
import { isAndroid } from '@/resources/device';
import type { UserState } from './types';

// Up to Android 12 an app may notify without asking.
const mayNotify = isAndroid && Number(Platform.Version) < 33;

type Setting = {
  initial: boolean;
  /** Finds it in what the back end says of the member's switches. Null: it isn't told there. */
  read: ((reply: UserDeviceSettings) => boolean | undefined) | null;
  /** Goes on when the member lets the app notify. */
  isGranted: boolean;
  /** The member's profile tells it as well. For all others the phone knows better than the profile. */
  isInProfile?: true;
};

/** The member's switches. One that stands here is there from the start, sent, read back and kept. */
const table = {
  dailyMatch: {
    initial: false,
    isGranted: true,
    read: ({ userAccount }) => userAccount?.settings?.enableDailyMatch,
    isInProfile: true,
  },
  bonusMatch: { initial: false, isGranted: false, read: null, isInProfile: true },
  openToCommunity: {
    initial: true,
    isGranted: false,
    read: ({ userAccount }) => userAccount?.settings?.openToCommunity,
    isInProfile: true,
  },
  showLocation: {
    initial: false,
    isGranted: false,
    read: ({ userAccount }) => userAccount?.settings?.showLocation,
    isInProfile: true,
  },
  pushEnabledForNewsAndTips: {
    initial: mayNotify,
    isGranted: true,
    read: ({ userAccount }) => userAccount?.settings?.pushEnabledForNewsAndTips,
  },
  pushEnabledForGroupsMarketing: {
    initial: mayNotify,
    isGranted: true,
    read: ({ userAccount }) => userAccount?.settings?.pushEnabledForGroupsMarketing,
  },
  emailEnabledForGroupsMarketing: {
    initial: true,
    isGranted: false,
    read: ({ userAccount }) => userAccount?.settings?.emailEnabledForGroupsMarketing,
  },
  pushEnabledForSocial: {
    initial: mayNotify,
    isGranted: false,
    read: (reply) => reply.pushEnabledForSocial,
  },
  pushEnabledForUserInitiatedActions: {
    initial: mayNotify,
    isGranted: true,
    read: (reply) => reply.pushEnabledForUserInitiatedActions,
  },
  /** What the phone itself allows. */
  osPushPermissions: { initial: mayNotify, isGranted: false, read: null },
} satisfies Record<string, Setting>;

export type SettingName = keyof typeof table;
export type UserSettings = Record<SettingName, boolean>;

const settings = Object.entries<Setting>(table) as [SettingName, Setting][];

export const initialSettings = Object.fromEntries(
  settings.map(([name, { initial }]) => [name, initial]),
) as UserSettings;

/** What goes on when the member lets the app notify, in this order. */
export const grantedSettings = settings.flatMap(([name, { isGranted }]) => (isGranted ? name : []));

/** What the back end says of the member's switches. One that it leaves out is off. */
export const readSettings = (reply: UserDeviceSettings): Partial<UserSettings> =>
  Object.fromEntries(
    settings.flatMap(([name, { read }]) => (read ? [[name, read(reply) ?? false]] : [])),
  );

type Switched = Pick<UserState, 'settings' | 'matchPaused'>;

/** The switches that changed since a profile was requested, as the profile names them: they are newer than its response. */
export const switchedSince = (asked: Switched, now: Switched): Partial<UserResponseObject> => ({
  ...Object.fromEntries(
    settings.flatMap(([name, { isInProfile }]) =>
      isInProfile && asked.settings[name] !== now.settings[name]
        ? [[name, now.settings[name]]]
        : [],
    ),
  ),
  ...(asked.matchPaused !== now.matchPaused && { matchPaused: now.matchPaused }),
});

/** The member's switches after the back end has sent the profile. */
export const withProfile = (known: UserSettings, profile: Partial<UserSettings>): UserSettings => {
  const told = settings.flatMap(([name, { isInProfile }]) =>
    isInProfile && profile[name] !== undefined ? [[name, profile[name]]] : [],
  );
  return { ...known, ...Object.fromEntries(told) };
};
