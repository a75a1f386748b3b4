/*
 * Lists, saves and deletes the reasons for reporting a member, with each request's promise passed
 * through `withErrorReporting`.
 */
import { adminPost, type Filter, type PagingParameter, type SortParameter } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

export async function getReportUserReasons(
  filters?: Filter[],
  searchTerm?: string,
  sort?: SortParameter,
  paging?: PagingParameter,
): Promise<unknown> {
  // Adds no app filter by itself, unlike `getReportUserReasonByApp`, which posts to the same path.
  // Callers who want one app's reasons must supply the filter.
  return withErrorReporting(
    'getReportUserReasons',
    adminPost('/reportUserReasons/list', { filters, searchTerm, sort, paging }),
  );
}

export async function saveReportUserReason(reportUserReason: object): Promise<unknown> {
  return withErrorReporting(
    'saveReportUserReason',
    adminPost('/reportUserReasons/save', { reportUserReason }),
  );
}

export async function deleteReportUserReason(id: string): Promise<unknown> {
  return withErrorReporting(
    'deleteReportUserReason',
    adminPost('/reportUserReasons/delete', { id }),
  );
}
