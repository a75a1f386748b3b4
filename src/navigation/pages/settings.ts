export { SettingsContainer } from '@/screens/settings/SettingsContainer';
