import { Platform } from 'react-native';
import { isAndroid } from '@/resources/device';

/** Operating system and version in the format of our services: "android" and "34.0.0", or "ios" and "18.1.0". */
export function getOsAndVersion(): { os: 'android' | 'ios'; version: string } {
  if (isAndroid) return { os: 'android', version: `${Platform.Version}.0.0` };
  const [major = '0', minor = '0', patch = '0'] = String(Platform.Version ?? '').split('.');
  return { os: 'ios', version: [major || '0', minor, patch].join('.') };
}

export function isDarkModeSupportedByOS(): boolean {
  const [major] = getOsAndVersion().version.split('.');
  return Platform.OS === 'web' || Number(major) >= (isAndroid ? 10 : 13);
}
