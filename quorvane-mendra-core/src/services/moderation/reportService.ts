import type { ReportUserSource } from '../../model';
import { corePost } from '../../request';

interface ReportedPost {
  /** The member concerned. */
  userId: string;
  /** The text of the post, comment or message concerned. */
  postContent?: string | null;
  postId?: string | null;
  postLink?: string | null;
  /** The reporting member's own words. */
  tellUsMore?: string | null;
}

export interface UserReport extends ReportedPost {
  /** One of the base data's `reportUserReasons`. */
  reasonCode?: string | null;
  /** Block the member as well. */
  blockUser: boolean;
  source?: ReportUserSource | null;
}

export interface SupportRequest extends ReportedPost {
  blockUser: false;
  needsSupport: true;
}

export async function reportUser(
  reportUserObject: UserReport,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/shared/reportUser', { reportUserObject, useSqs }, appName);
}

/** Asks the community's staff to look after a member. */
export async function sendSupport(
  reportUserObject: SupportRequest,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/sendSupport', { reportUserObject }, appName);
}

export async function getReportUserReasonsForApp(appName: string): Promise<unknown> {
  return corePost('/shared/getReportUserReasons', undefined, appName);
}
