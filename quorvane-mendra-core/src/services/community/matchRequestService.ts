/*
 * Sends, accepts and declines match requests, each through one `corePost` call. The app name is a
 * separate argument there and isn't part of the body. The answer is typed `unknown`, so callers
 * must narrow it before using it.
 */
import type { MatchSource } from '../../model';
import { corePost } from '../../request';

export async function sendMatchRequest(
  userToMatchWithId: string,
  channelUrl: string,
  source: MatchSource,
  appName: string,
): Promise<unknown> {
  return corePost('/native/sendMatchRequest', { userToMatchWithId, channelUrl, source }, appName);
}

export async function acceptMatchRequest(requesterId: string, appName: string): Promise<unknown> {
  return corePost('/native/acceptMatchRequest', { requesterId }, appName);
}

export async function declineMatchRequest(
  userToDeclineMatchWithId: string,
  blockUser: boolean,
  appName: string,
): Promise<unknown> {
  return corePost('/native/declineMatchRequest', { userToDeclineMatchWithId, blockUser }, appName);
}
