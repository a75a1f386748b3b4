import { useRef, useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { BoundActionCreators, UserSettings } from '@/store';
import { currentSession } from '@/store/session';

/** `setUserSetting` only changes the store, `updateUserSetting` also saves the value at the back end. */
export type ReminderInputs = {
  user: { settings: Pick<UserSettings, (typeof reminderSettings)[number]> };
} & Pick<BoundActionCreators, 'setUserSetting' | 'updateUserSetting'>;

const reminderSettings = [
  constants.SETTINGS_GROUPS_EMAIL_NOTIFICATIONS,
  constants.SETTINGS_GROUPS_PUSH_NOTIFICATIONS,
] as const;

/** State of the reminder switch for all live chats. It changes optimistically, and changes back if saving fails. */
export function useReminder({ user, setUserSetting, updateUserSetting }: ReminderInputs) {
  const [optimisticValue, setOptimisticValue] = useState<boolean>();
  /** The value that the member chose last. Undefined when nothing is being saved. */
  const latestValue = useRef<boolean>(undefined);

  const save = async (key: (typeof reminderSettings)[number], on: boolean) => {
    try {
      return await updateUserSetting(key, on);
    } catch {
      return false; // `updateUserSetting` has logged the error
    }
  };

  async function setReminder(on: boolean) {
    const isSaving = latestValue.current !== undefined;
    latestValue.current = on;
    setOptimisticValue(on);
    for (const key of reminderSettings) void setUserSetting(key, on);
    if (isSaving) return;

    const savedValues = reminderSettings.map((key) => user.settings[key]);
    let sentValue: boolean | undefined;
    let isSaved = false;
    const session = currentSession();
    // Saves again if the member has changed the switch meanwhile.
    while (sentValue !== latestValue.current) {
      const value = (sentValue = latestValue.current);
      const results = await Promise.all(reminderSettings.map((key) => save(key, value)));
      if (session !== currentSession()) return;
      results.forEach((isSuccess, index) => {
        if (isSuccess) savedValues[index] = value;
      });
      isSaved = results.every(Boolean);
    }
    latestValue.current = undefined;
    reminderSettings.forEach((key, index) => void setUserSetting(key, savedValues[index] ?? false));
    setOptimisticValue(undefined);

    const { liveChatCalendarReminderOn, liveChatCalendarReminderOff } = strings.feed;
    const success = sentValue ? liveChatCalendarReminderOn : liveChatCalendarReminderOff;
    QVAlerts.showToast(isSaved ? success : strings.errors.settings, QVAlerts.TOAST_BOTTOM);
  }

  return {
    // The push setting. The email setting may differ, because the settings page has a separate switch for it.
    isOn: optimisticValue ?? user.settings.pushEnabledForGroupsMarketing,
    setReminder,
  };
}
