import { QVConfig } from '@/config/QVConfig';
import { getOsAndVersion } from './system';

/** Sets a query parameter of a URL. */
export function appendUrlParam(url: string, name: string, value: string): string {
  const [, base = '', query = '', fragment = ''] =
    /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(url) ?? [];
  const pairs = query.split('&').filter(Boolean);
  const key = encodeURIComponent(name);
  const pair = `${key}=${encodeURIComponent(value)}`;
  const existingIndex = pairs.findLastIndex((entry) => entry.split('=')[0] === key);
  if (existingIndex < 0) pairs.push(pair);
  else pairs[existingIndex] = pair;
  return `${base}?${pairs.join('&')}${fragment}`;
}

/** Adds the app and the operating system with their versions. Only for the feedback page, whose URL has no query yet. */
export function appendSystemInfoToUrl(url: string): string {
  const { os, version } = getOsAndVersion();
  const { appVersion, appName } = QVConfig.config;
  return `${url}?os=${os}&osVersion=${version}&appVersion=${appVersion}&appName=${appName}`;
}

/** Returns null for a string that isn't a URL, because no image could be loaded from it. Returns all other sources unchanged. */
export const fastImageNormalizedSource = <T>(source: T): T | null =>
  typeof source === 'string' && source !== '' && !/(http|file:\/\/)./s.test(source) ? null : source;
