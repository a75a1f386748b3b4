/*
 * Loads feeds, threads, comments and replies for visitors from the core service. A caller starts
 * with a feed, opens a thread by its id, and then loads further comments, or the replies to one
 * comment, page by page. Apart from `getUnregisteredFeedNoPlatform`, the functions pass the
 * promise of their `corePost` call through `withErrorReporting`, labelled with their own name;
 * keep that label in step when you rename one.
 */
import { corePost, post } from '../../request';
import { jsonHeaders } from '../../request/coreRequest';
import { withErrorReporting } from '../../request/reportFailure';
import type { ChatGroup } from '../community/forumService';

// "Unregistered" feeds are for visitors who aren't signed in. The "responses" for a comment are its replies.

interface Page {
  items: unknown[];
  startIndex: number;
  count: number;
}

export type UnregisteredFeedResponse = Page;

export interface UnregisteredGroupFeedResponse extends Page {
  chatGroup: ChatGroup;
}

/**
 * Doesn't extend `Page`, because the comments are inside `thread` instead of in `items`. The
 * paging fields therefore have names of their own.
 */
export interface GetThreadResponse {
  /** Includes the first comments. */
  thread: unknown;
  commentStartIndex: number;
  numCommentsLoaded: number;
  hasMoreComments: boolean;
}

export interface GetCommentsResponse extends Page {
  hasMoreComments: boolean;
}

/**
 * The flag has a different name than in `GetCommentsResponse`, so code that pages through both
 * comments and replies must read the right one.
 */
export interface GetResponsesForCommentResponse extends Page {
  hasMoreResponses: boolean;
}

/**
 * Has no paging defaults, unlike the thread functions below: an undefined `startIndex` or `count`
 * is passed on as it is.
 */
export async function getUnregisteredFeed(
  startIndex: number | undefined,
  count: number | undefined,
  appName: string,
): Promise<UnregisteredFeedResponse> {
  return withErrorReporting(
    'getUnregisteredFeed',
    corePost('/stream/getUnregisteredFeed', { paging: { startIndex, count } }, appName),
  );
}

/** Like `getUnregisteredFeed`, but also works before `setPlatform` was called. `baseUrl` is that of the core service. */
export async function getUnregisteredFeedNoPlatform(
  baseUrl: string,
  startIndex: number | undefined,
  count: number | undefined,
  appName: string,
): Promise<UnregisteredFeedResponse> {
  // `post` gets no app name argument, so the header is set here, on a copy that leaves the shared
  // `jsonHeaders` unchanged. A failure goes straight to the caller, without `withErrorReporting`.
  return post(
    `${baseUrl}/stream/getUnregisteredFeed`,
    { paging: { startIndex, count } },
    { ...jsonHeaders, 'APP-NAME': appName },
  );
}

export async function getUnregisteredGroupFeed(
  groupId: string,
  startIndex: number | undefined,
  count: number | undefined,
  appName: string,
): Promise<UnregisteredGroupFeedResponse> {
  return withErrorReporting(
    'getUnregisteredGroupFeed',
    corePost(
      '/stream/getUnregisteredGroupFeed',
      { groupId, paging: { startIndex, count } },
      appName,
    ),
  );
}

export async function updateUnregisteredStreamCache(options: object): Promise<unknown> {
  return withErrorReporting(
    'updateUnregisteredStreamCache',
    corePost('/stream/updateUnregisteredStreamCache', { options }),
  );
}

/**
 * The paging applies to the comments, not to the thread. Defaults replace only undefined, so pass
 * undefined twice to set `appName` and still get 0 and 10.
 */
export async function getUnregisteredThreadById(
  threadId: string,
  startIndex = 0,
  count = 10,
  appName?: string,
): Promise<GetThreadResponse> {
  return withErrorReporting(
    'getUnregisteredThreadById',
    corePost(
      '/stream/getUnregisteredThreadById',
      { threadId, paging: { startIndex, count } },
      appName,
    ),
  );
}

export async function getCommentsForUnregisteredThread(
  threadId: string,
  startIndex = 0,
  count = 10,
  appName?: string,
): Promise<GetCommentsResponse> {
  return withErrorReporting(
    'getCommentsForUnregisteredThread',
    corePost(
      '/stream/getCommentsForUnregisteredThread',
      { threadId, paging: { startIndex, count } },
      appName,
    ),
  );
}

export async function getResponsesForUnregisteredComment(
  threadId: string,
  commentId: string,
  startIndex = 0,
  count = 10,
  appName?: string,
): Promise<GetResponsesForCommentResponse> {
  return withErrorReporting(
    'getResponsesForUnregisteredComment',
    corePost(
      '/stream/getResponsesForUnregisteredComment',
      { threadId, commentId, paging: { startIndex, count } },
      appName,
    ),
  );
}
