import { corePost } from '../../request';

/** Tells members that they were mentioned in a group. */
export async function sendMentionNotification(
  mentioneeIds: string[],
  groupName: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/mentionUsers', { mentioneeIds, groupName }, appName);
}
