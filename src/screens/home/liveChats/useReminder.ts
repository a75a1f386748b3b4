import { useRef, useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { BoundActionCreators, UserSettings } from '@/store';
import { currentSession } from '@/store/session';

export type ReminderInputs = {
  user: { settings: Pick<UserSettings, (typeof keys)[number]> };
} & Pick<BoundActionCreators, 'setUserSetting' | 'updateUserSetting'>;

const keys = [
  constants.SETTINGS_GROUPS_EMAIL_NOTIFICATIONS,
  constants.SETTINGS_GROUPS_PUSH_NOTIFICATIONS,
] as const;

/** The switch for all live chats. It turns at once, and back again when that could not be saved. */
export function useReminder({ user, setUserSetting, updateUserSetting }: ReminderInputs) {
  const [shown, setShown] = useState<boolean>();
  const wanted = useRef<boolean>(undefined);

  const save = async (key: (typeof keys)[number], on: boolean) => {
    try {
      return await updateUserSetting(key, on);
    } catch {
      return false; // the creator has logged it
    }
  };

  async function turn(on: boolean) {
    const isSaving = wanted.current !== undefined;
    wanted.current = on;
    setShown(on);
    for (const key of keys) void setUserSetting(key, on);
    if (isSaving) return;

    const known = keys.map((key) => user.settings[key]);
    let tried: boolean | undefined;
    let isSaved = false;
    const session = currentSession();
    while (tried !== wanted.current) {
      const value = (tried = wanted.current);
      const done = await Promise.all(keys.map((key) => save(key, value)));
      if (session !== currentSession()) return;
      done.forEach((ok, place) => {
        if (ok) known[place] = value;
      });
      isSaved = done.every(Boolean);
    }
    wanted.current = undefined;
    keys.forEach((key, place) => void setUserSetting(key, known[place] ?? false));
    setShown(undefined);

    const { liveChatCalendarReminderOn, liveChatCalendarReminderOff } = strings.feed;
    const success = tried ? liveChatCalendarReminderOn : liveChatCalendarReminderOff;
    QVAlerts.showToast(isSaved ? success : strings.errors.settings, QVAlerts.TOAST_BOTTOM);
  }

  return { isOn: shown ?? user.settings.pushEnabledForGroupsMarketing, turn };
}
