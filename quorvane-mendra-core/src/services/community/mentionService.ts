import { corePost } from '../../request';

/** Notifies members that they were mentioned in a group. */
export async function sendMentionNotification(
  mentioneeIds: string[],
  groupName: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/mentionUsers', { mentioneeIds, groupName }, appName);
}
