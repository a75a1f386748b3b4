/*
 * Reads the queue figures and starts maintenance work for the admin dashboard.
 */
import { adminGet, adminPost } from '../../request';

export async function getNumInQueues(): Promise<unknown> {
  return adminGet('/dashboard/getNumInQueues');
}

export async function repairBaseImages(): Promise<unknown> {
  return adminPost('/dashboard/repairBaseImages');
}

/** Syncs the members of the given apps to the selected external services. */
export async function syncUserDataToVendors(
  syncAlgolia: boolean,
  syncIterable: boolean,
  syncSendbird: boolean,
  syncStream: boolean,
  appList: string[],
): Promise<unknown> {
  // The four flags are positional booleans, so a swapped pair still compiles. Only the names in
  // this body tell the back end which service is meant.
  return adminPost('/dashboard/syncUserDataToVendors', {
    syncAlgolia,
    syncIterable,
    syncSendbird,
    syncStream,
    appList,
  });
}
