/*
 * Saves, checks, lists, exports and deletes flagged posts. Each function starts an admin request
 * and hands its promise to `withErrorReporting` together with its own name. That name is plain
 * text and has to follow any renaming.
 */
import { adminPost, type Filter, type PagingParameter, type SortParameter } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

export async function saveFlaggedPost(flaggedPost: object): Promise<unknown> {
  return withErrorReporting('saveFlaggedPost', adminPost('/flaggedPosts/save', { flaggedPost }));
}

export async function checkIfFlagged(ids: string[]): Promise<unknown> {
  // Takes several ids and checks them with one request.
  return withErrorReporting('checkIfFlagged', adminPost('/flaggedPosts/check', { ids }));
}

/**
 * The app name is the only criterion: there are no filters or ids to narrow the deletion.
 */
export async function deleteAllFlaggedPosts(appName: string): Promise<unknown> {
  return withErrorReporting(
    'deleteAllFlaggedPosts',
    adminPost('/flaggedPosts/deleteAll', { appName }),
  );
}

export async function deleteFlaggedPost(id: string): Promise<unknown> {
  return withErrorReporting('deleteFlaggedPost', adminPost('/flaggedPosts/delete', { id }));
}

export async function getFlaggedPosts(
  filters: Filter[] | undefined,
  searchTerm: string | undefined,
  sort: SortParameter | undefined,
  paging: PagingParameter | undefined,
  appName: string,
): Promise<unknown> {
  return withErrorReporting(
    'getFlaggedPosts',
    adminPost('/flaggedPosts/list', { filters, searchTerm, sort, paging, appName }),
  );
}

export async function exportFlaggedPosts(): Promise<unknown> {
  // No body is passed, so the export can't be limited to an app or a filter.
  return withErrorReporting('exportFlaggedPosts', adminPost('/flaggedPosts/export'));
}
