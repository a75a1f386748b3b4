import type { Platform } from './Platform';

let current: Platform | undefined;

export function setPlatform(platform?: Platform): void {
  current = platform;
}

/** Don't cache the result: `setPlatform` may be called again at any time. */
export function getPlatform(): Platform {
  if (!current) throw new Error('setPlatform must be called before accessing the platform');
  return current;
}
