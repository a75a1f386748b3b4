/*
 * Loads an app's chat groups and looks up the pinned post of a single group. The `ChatGroup` type
 * is also what the admin functions read and save.
 */
import type { GroupStateValue, Image } from '../../model';
import { corePost } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';
import type { StreamPinType } from '../../stream/constants';

export interface ChatGroup {
  /** Also the id of the group's feed. */
  _id: string;
  code: string;
  title: string;
  subtitle?: string;
  image?: Pick<Image, 'url'> | null;
  displayOrder?: number;
  /**
   * May be null or missing, so a group without a pinned post needs handling.
   */
  pinnedActivityId?: string | null;
  pinType?: StreamPinType | null;
  state?: { value: GroupStateValue } | null;
  canUserPost?: boolean;
  canUserPostNew?: boolean;
}

export async function getForums(appName: string): Promise<ChatGroup[]> {
  // No arguments are needed besides the app name. The endpoint test expects `{}` as the body.
  return corePost('/native/getForums', undefined, appName);
}

export async function getPinnedActivityId(
  groupId: string,
  appName: string,
): Promise<{ pinnedActivityId?: string | null }> {
  return withErrorReporting(
    'getPinnedActivityId',
    corePost('/shared/getPinnedActivityId', { groupId }, appName),
  );
}
