import { QVConfig } from '@/config/QVConfig';
import { getOsAndVersion } from './system';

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

/** For the feedback page, whose address has no query of its own. */
export function appendSystemInfoToUrl(address: string): string {
  const { os, version } = getOsAndVersion();
  const { appVersion, appName } = QVConfig.config;
  return `${address}?os=${os}&osVersion=${version}&appVersion=${appVersion}&appName=${appName}`;
}

/** Nothing for a text that is no address, which a picture could not be loaded from. */
export const fastImageNormalizedSource = <T>(source: T): T | null =>
  typeof source === 'string' && source !== '' && !/(http|file:\/\/)./s.test(source) ? null : source;
