/*
 * Reads the community list page by page and manages how it is built. Members are fetched with a
 * `corePost` request for one app, while building, job history, counts and toggling are GraphQL
 * operations that take no app name argument.
 */
import { entityMetadataSnippet } from '../../graphql/memberSnippets';
import type { HydratedUserProfile } from '../../model';
import {
  corePost,
  corvelleCoreRequest,
  type Filter,
  type PagingParameter,
  type SortParameter,
} from '../../request';

export interface MemberPage {
  items: HydratedUserProfile[];
  /** Number of members in the whole list. */
  count: number;
  /** Cursor of the next page. */
  pageToken?: string;
}

/**
 * To continue, pass the `pageToken` of the previous answer and keep the other arguments the same.
 * `count` covers the whole list, so it can't be used as the length of `items`.
 */
export async function getCommunityList(
  pageSize: number,
  pageToken: string,
  excludeAvatars: boolean,
  excludeMatches: boolean,
  appName: string,
): Promise<MemberPage> {
  return corePost(
    '/native/getCommunityList',
    { pageSize, pageToken, excludeAvatars, excludeMatches },
    appName,
  );
}

/** `useSqs` is a flag for the back end's own processing. Always use the default. */
export async function buildCommunityList(
  useSqs = false,
  buildAll = false,
): Promise<{ success: boolean }> {
  // The keys of the variables object must match the `$` names in the mutation.
  return corvelleCoreRequest(
    `mutation buildCommunityList($useSqs: Boolean, $buildAll: Boolean) {
      buildCommunityList(useSqs: $useSqs, buildAll: $buildAll) { success }
    }`,
    { useSqs, buildAll },
  );
}

export interface CommunityListJobs {
  count: number;
  startIndex: number;
  items: {
    _id: string;
    created: Date;
    /**
     * May be null or missing, so check it before using it as a date.
     */
    completedAt?: Date | null;
    counts: { appName: string; internal: number; external: number }[];
  }[];
}

export async function getCommunityListJobs(
  filters?: Filter[],
  sort?: SortParameter,
  paging?: PagingParameter,
): Promise<CommunityListJobs> {
  // The snippet is inserted into the query text. It has to supply `_id` and `created`, which the
  // result type promises but the query doesn't name itself.
  return corvelleCoreRequest(
    `query getCommunityListJobs($filters: [Filter], $sort: SortParameter, $paging: PagingParameter) {
      getCommunityListJobs(filters: $filters, sort: $sort, paging: $paging) {
        count
        startIndex
        items { ${entityMetadataSnippet} completedAt counts { appName internal external } }
      }
    }`,
    { filters, sort, paging },
  );
}

/**
 * Counts are split by letter as well as by app, unlike those of a job.
 */
export interface CommunityListCounts {
  appName: string;
  letter: string;
  internal: number;
  external: number;
}

export async function getActiveCommunityListCounts(): Promise<CommunityListCounts[]> {
  return corvelleCoreRequest(
    `query getActiveCommunityListCounts {
      getActiveCommunityListCounts { appName letter internal external }
    }`,
  );
}

/**
 * The request names no target state, so a caller can't ask for a particular one.
 */
export async function toggleActiveCommunityList(): Promise<{ success: boolean }> {
  return corvelleCoreRequest(
    `mutation toggleActiveCommunityList { toggleActiveCommunityList { success } }`,
  );
}
