/*
 * Hides and unhides another member's posts, with a differently named id field in each request
 * body.
 */
import { corePost } from '../../request';

export async function hideUserPosts(userIdToHide: string, appName: string): Promise<unknown> {
  return corePost('/shared/hideUserPosts', { userIdToHide }, appName);
}

export async function unhideUserPosts(userIdToUnhide: string, appName: string): Promise<unknown> {
  return corePost('/shared/unhideUserPosts', { userIdToUnhide }, appName);
}
