/*
 * Connects a switch row to one stored user setting: the store supplies its value, and a change
 * goes to saveSetting, so the component keeps no state of its own.
 */
import type { ComponentProps } from 'react';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { qvTestID } from '@/resources/qvTestID';
import { useAppSelector, type UserSettings } from '@/store';
import { saveSetting } from '@/services/settings/saveSetting';

/**
 * Callers can't pass `on` or `onChange`, since both follow from `setting`.
 */
type Props = Omit<ComponentProps<typeof SettingsSwitchRow>, 'on' | 'onChange'> & {
  setting: keyof UserSettings;
};

/** Switch for a setting that the back end stores. */
export function SettingSwitch({ setting, testID, ...row }: Props) {
  const on = useAppSelector(({ user }) => user.settings[setting]);
  return (
    <SettingsSwitchRow
      {...row}
      on={on}
      onChange={(value) => void saveSetting(setting, value)}
      {...qvTestID(testID)}
    />
  );
}
