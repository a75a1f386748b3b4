/*
 * Bans and unbans IP addresses, devices and members, and reads the list of banned members. Bans of
 * addresses and devices are sent without an app name. `banUserById` is the only function here that
 * passes one.
 */
import {
  coreDelete,
  corePost,
  type Filter,
  type PagingParameter,
  type SortParameter,
} from '../../request';

export async function banIpAddress(ipAddress: string): Promise<unknown> {
  // The address is sent as given, without a check of its format.
  return corePost('/bannedUsers/banIpAddress', { ipAddress });
}

export async function unbanIpAddress(ipAddress: string): Promise<unknown> {
  return corePost('/bannedUsers/unbanIpAddress', { ipAddress });
}

export async function banDevice(deviceId: string): Promise<unknown> {
  return corePost('/bannedUsers/banDevice', { deviceId });
}

export async function unbanDevice(deviceId: string): Promise<unknown> {
  return corePost('/bannedUsers/unbanDevice', { deviceId });
}

/** `useSqs` is a flag for the back end's own processing. Always use the default. */
export async function banUserById(
  userId: string,
  appName: string,
  useSqs = false,
): Promise<unknown> {
  return corePost('/bannedUsers/banUserById', { userId, useSqs }, appName);
}

export async function getBannedUsers(
  filters?: Filter[],
  searchTerm?: string,
  sort?: SortParameter,
  paging?: PagingParameter,
): Promise<unknown> {
  // With no arguments, the four criteria are `undefined`, so the request asks for no filter, order
  // or page.
  return corePost('/bannedUsers/getBannedUsers', { filters, paging, searchTerm, sort });
}

export async function getBannedUserById(userId: string): Promise<unknown> {
  return corePost('/bannedUsers/getBannedUserById', { userId });
}

export async function deleteBannedUser(userId: string): Promise<unknown> {
  // Uses `coreDelete` instead of `corePost`, with the id in the second argument rather than in the
  // path.
  return coreDelete('/bannedUsers/deleteBannedUser', { userId });
}
