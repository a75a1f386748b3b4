/*
 * Renders up to two switches that read and change the app's theme through `useAppearance`; the one
 * for the system's theme appears only where the OS supports dark mode.
 */
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { isDarkModeSupportedByOS } from '@/lib/system';
import { useAppearance } from '@/platform/ThemeProvider';
import { systemName } from '@/resources/device';
import { formatString, strings } from '@/resources/strings';

const { automaticTheme, darkMode } = strings.settings;

/** Switches for dark mode. While the app follows the system's theme, only the switch for that is visible. */
export function SettingsThemeToggles() {
  // With OS support, following the system shows just the first switch, and turning that off adds
  // the second. Without support only the dark mode switch appears, and it is disabled while
  // `isSystemTheme` is true.
  const { theme, isSystemTheme, setTheme, toggleSystemTheme } = useAppearance();
  const supportsSystemTheme = isDarkModeSupportedByOS();
  return (
    <>
      {supportsSystemTheme && (
        <SettingsSwitchRow isLastItem on={isSystemTheme} onChange={toggleSystemTheme}>
          {formatString(automaticTheme, systemName)}
        </SettingsSwitchRow>
      )}
      {!(supportsSystemTheme && isSystemTheme) && (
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
