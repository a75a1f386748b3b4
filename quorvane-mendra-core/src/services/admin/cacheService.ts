import { adminPost } from '../../request';
import { reported } from '../../request/reportFailure';

export async function scanCache(scanCacheRequest: object): Promise<unknown> {
  return reported('scanCache', adminPost('/apps/cache/scan', { scanCacheRequest }));
}

export async function getItemFromCache(key: string): Promise<unknown> {
  return reported('getItemFromCache', adminPost('/apps/cache/get', { key }));
}

export async function deleteKeyFromCache(key: string): Promise<unknown> {
  return reported('deleteKeyFromCache', adminPost('/apps/cache/delete', { key }));
}
