import type { ReportUserSource } from '../../model';
import { corePost } from '../../request';

interface ReportedPost {
  /** The member who is reported or needs support. */
  userId: string;
  /** Text of the reported post, comment or message. */
  postContent?: string | null;
  postId?: string | null;
  postLink?: string | null;
  /** Explanation by the reporting member. */
  tellUsMore?: string | null;
}

export interface UserReport extends ReportedPost {
  /** Code of one of the base data's `reportUserReasons`. */
  reasonCode?: string | null;
  /** Whether to block the member as well. */
  blockUser: boolean;
  source?: ReportUserSource | null;
}

export interface SupportRequest extends ReportedPost {
  blockUser: false;
  needsSupport: true;
}

/** `useSqs` is a flag for the back end's own processing. Always use the default. */
export async function reportUser(
  reportUserObject: UserReport,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/shared/reportUser', { reportUserObject, useSqs }, appName);
}

/** Asks the community's staff to support a member. */
export async function sendSupport(
  reportUserObject: SupportRequest,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/sendSupport', { reportUserObject }, appName);
}

export async function getReportUserReasonsForApp(appName: string): Promise<unknown> {
  return corePost('/shared/getReportUserReasons', undefined, appName);
}
