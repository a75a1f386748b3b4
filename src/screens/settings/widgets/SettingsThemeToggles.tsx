import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { isDarkModeSupportedByOS } from '@/lib/system';
import { useAppearance } from '@/platform/ThemeProvider';
import { systemName } from '@/resources/device';
import { formatString, strings } from '@/resources/strings';

const { automaticTheme, darkMode } = strings.settings;

/** Light or dark, or as the phone has it. */
export function SettingsThemeToggles() {
  const { theme, isSystemTheme, setTheme, toggleSystemTheme } = useAppearance();
  const canFollow = isDarkModeSupportedByOS();
  return (
    <>
      {canFollow && (
        <SettingsSwitchRow isLastItem on={isSystemTheme} onChange={toggleSystemTheme}>
          {formatString(automaticTheme, systemName)}
        </SettingsSwitchRow>
      )}
      {!(canFollow && isSystemTheme) && (
        <SettingsSwitchRow
          isLastItem
          on={theme === 'dark'}
          disabled={isSystemTheme}
          onChange={(isDark) => setTheme(isDark ? 'dark' : 'light')}
        >
          {darkMode}
        </SettingsSwitchRow>
      )}
    </>
  );
}
