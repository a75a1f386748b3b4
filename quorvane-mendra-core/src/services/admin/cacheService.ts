/*
 * Scans, reads and deletes cache entries through the admin service. Each function passes its
 * request's promise to `withErrorReporting`, labelled with its own name.
 */
import { adminPost } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

export async function scanCache(scanCacheRequest: object): Promise<unknown> {
  return withErrorReporting('scanCache', adminPost('/apps/cache/scan', { scanCacheRequest }));
}

export async function getItemFromCache(key: string): Promise<unknown> {
  return withErrorReporting('getItemFromCache', adminPost('/apps/cache/get', { key }));
}

export async function deleteKeyFromCache(key: string): Promise<unknown> {
  return withErrorReporting('deleteKeyFromCache', adminPost('/apps/cache/delete', { key }));
}
