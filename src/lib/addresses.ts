import { Platform } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { isAndroid } from '@/resources/device';

/** Sets one parameter in the query of an address. */
export function appendUrlParam(address: string, name: string, value: string): string {
  const [, base = '', query = '', fragment = ''] =
    /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(address) ?? [];
  const pairs = query.split('&').filter(Boolean);
  const key = encodeURIComponent(name);
  const pair = `${key}=${encodeURIComponent(value)}`;
  const known = pairs.findLastIndex((entry) => entry.split('=')[0] === key);
  if (known < 0) pairs.push(pair);
  else pairs[known] = pair;
  return `${base}?${pairs.join('&')}${fragment}`;
}

/** The system as the makers' services know it: "android" and "34.0.0", or "ios" and "18.1.0". */
export function getOsAndVersion(): { os: 'android' | 'ios'; version: string } {
  if (isAndroid) return { os: 'android', version: `${Platform.Version}.0.0` };
  const [major = '0', minor = '0', patch = '0'] = String(Platform.Version ?? '').split('.');
  return { os: 'ios', version: [major || '0', minor, patch].join('.') };
}

/** For the feedback page, whose address has no query of its own. */
export function appendSystemInfoToUrl(address: string): string {
  const { os, version } = getOsAndVersion();
  const { appVersion, appName } = QVConfig.config;
  return `${address}?os=${os}&osVersion=${version}&appVersion=${appVersion}&appName=${appName}`;
}

/** Nothing for a text that is no address, which a picture could not be loaded from. */
export const fastImageNormalizedSource = <T>(source: T): T | null =>
  typeof source === 'string' && source !== '' && !/(http|file:\/\/)./s.test(source) ? null : source;

export function isDarkModeSupportedByOS(): boolean {
  const [major] = getOsAndVersion().version.split('.');
  return Platform.OS === 'web' || Number(major) >= (isAndroid ? 10 : 13);
}
