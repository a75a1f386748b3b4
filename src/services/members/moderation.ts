import { mayHaveSucceeded } from '@/lib/failures';
import { retryLater, sendOnce } from '@/lib/lostResponses';
import { appEvents } from '@/resources/appEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { currentSession } from '@/store/session';

/** Lists of ids in the signed-in member's record. */
type IdList = 'blockedUserIds' | 'hiddenUserIds' | 'reportedPostIds' | 'supportedPostIds';

const reportError = (failure: unknown) => QVErrorTracker.notify(failure);

/** Feed authors have their name in `data`, chat partners at the top level. */
export const getMemberName = (person?: ModeratedMember): string =>
  person?.data?.name || person?.displayName || person?.name || '';

/** Adds an id to a list in the signed-in member's record. Optimistic: the refetch confirms it. */
export function addToList(list: IdList, id: string | undefined): void {
  const { [list]: currentIds, oauthId } = member();
  if (id && !currentIds.includes(id))
    void actions().setUserProfile({ [list]: [...currentIds, id] });
  actions().fetchMyProfile(oauthId).catch(reportError);
}

/** Stands for requests that are done. */
const EARLIER = Symbol('earlier');
/**
 * What was sent about an id in this session, by the name of the list and the id. The list can only confirm a request if it was the only
 * one.
 */
const sentRequests = new Map<string, Set<string | typeof EARLIER>>();
const pendingReports = new Map<string, Promise<SubmitResult>>();
onSessionEnd(() => {
  sentRequests.clear();
  pendingReports.clear();
});

const fetchOwnRecord = () => actions().fetchMyProfile(member().oauthId);

/** After 'signedOut' the caller must stop: another member may be signed in by now. */
export type SubmitResult = 'done' | 'signedOut';

/**
 * Sends a request that makes the back end add the id to a list in the member's own record. If the response is lost, that list
 * tells whether the request was processed, so it isn't repeated. Throws unless that is certain. `content` distinguishes requests
 * about the same id, such as reports with different texts.
 */
export async function submitOnce(
  list: IdList,
  id: string | undefined,
  request: () => Promise<unknown>,
  content = '',
): Promise<SubmitResult> {
  const session = currentSession();
  const isSignedOut = () => session !== currentSession();
  const isListed = () => id !== undefined && member()[list].includes(id);
  const key = `${list} ${id}`;
  const contents =
    sentRequests.get(key) ?? new Set<string | typeof EARLIER>(isListed() ? [EARLIER] : []);
  sentRequests.set(key, contents);
  const isRepeated = contents.has(content);
  contents.add(content);
  const wasProcessed = async () => {
    if (contents.size > 1) return false;
    await fetchOwnRecord();
    return contents.size === 1 && isListed();
  };
  try {
    if (!isRepeated || !(await wasProcessed())) {
      await sendOnce(request, () =>
        wasProcessed().catch(() => {
          void retryLater(() => fetchOwnRecord().then(Boolean)); // shows what the back end has processed
          return false;
        }),
      );
    }
    contents.delete(content);
    contents.add(EARLIER);
  } catch (failure) {
    if (!mayHaveSucceeded(failure)) contents.delete(content);
    if (!isSignedOut()) throw failure;
  }
  return isSignedOut() ? 'signedOut' : 'done';
}

/** Sends a report about a post to the team. Repeated calls with the same content share the pending request, so it is sent once. */
export function reportToTeam(
  list: 'reportedPostIds' | 'supportedPostIds',
  postId: string | undefined,
  request: () => Promise<unknown>,
  content: string,
): Promise<SubmitResult> {
  const key = `${list} ${postId} ${content}`;
  const pendingReport = postId && pendingReports.get(key);
  if (pendingReport) return pendingReport;
  const newReport = submitOnce(list, postId, request, content).finally(() => {
    if (pendingReports.get(key) === newReport) pendingReports.delete(key);
  });
  pendingReports.set(key, newReport);
  return newReport;
}

/**
 * Adds a blocked or hidden member to the given list in the signed-in member's record, and removes them from the lists that
 * screens show. Reloads today's match, which may be the same member.
 */
function excludeMember(list: IdList, id: string): void {
  addToList(list, id);
  void actions().removeUserFromMemberLists(id);
  QVDeepLinks.handleDeepLink({ deeplink: appEvents.REFRESH_TODAYS_MATCH }).catch(reportError);
}

/**
 * Updates the app after the back end has blocked a member, which it also does after a report or a declined match request. Open
 * screens about that member close themselves.
 */
export function applyBlock(id: string): void {
  excludeMember('blockedUserIds', id);
  deleteConversationsWith(id);
}

/** Throws if the back end didn't block the member. */
export async function blockMember(
  { id = '' }: ModeratedMember,
  from?: string,
): Promise<SubmitResult> {
  const result = await submitOnce('blockedUserIds', id, () => actions().blockUser(id, from));
  if (result === 'done') applyBlock(id);
  return result;
}

/** Throws if the back end didn't hide the member's posts. */
export async function hideMember(
  { id = '' }: ModeratedMember,
  from?: string,
): Promise<SubmitResult> {
  const result = await submitOnce('hiddenUserIds', id, () =>
    actions().hideUser({ userId: id, from }),
  );
  if (result === 'done') excludeMember('hiddenUserIds', id);
  return result;
}
