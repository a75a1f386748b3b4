import { sendOnce } from '@/lib/lostResponses';
import { pause } from '@/platform/pause';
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

/** Requests whose response was lost: the back end may have processed them. */
const unconfirmedRequests = new Set<string>();
const pendingReports = new Map<string, Promise<SubmitResult>>();
onSessionEnd(() => {
  unconfirmedRequests.clear();
  pendingReports.clear();
});

const fetchOwnRecord = () => actions().fetchMyProfile(member().oauthId);

/** Retries until the signed-in member's record could be read: it shows what the back end has processed. */
async function fetchOwnRecordLater(): Promise<void> {
  const { oauthId } = member();
  for (const seconds of [5, 15, 30, 60, 120, 300]) {
    await pause(seconds * 1000);
    if (member().oauthId !== oauthId) return;
    const isFetched = await fetchOwnRecord().then(Boolean, () => false);
    if (isFetched) return;
  }
}

/** After 'signedOut' the caller must stop: another member may be signed in by now. */
export type SubmitResult = 'done' | 'signedOut';

/**
 * Sends a request that makes the back end add the id to a list in the member's own record. If the response is lost, that list
 * tells whether the request was processed, so it is never repeated. Throws if it wasn't processed. Requests with different texts
 * are independent of each other.
 */
export async function submitOnce(
  list: IdList,
  id: string | undefined,
  request: () => Promise<unknown>,
  text = '',
): Promise<SubmitResult> {
  const session = currentSession();
  const isSignedOut = () => session !== currentSession();
  const key = `${list} ${id} ${text}`;
  const isListed = () => id !== undefined && member()[list].includes(id);
  const wasProcessed = async () => {
    await fetchOwnRecord();
    return isListed();
  };
  try {
    const isDone = unconfirmedRequests.has(key) && (await wasProcessed());
    if (!isDone && (!id || isListed())) {
      await request(); // the list can't confirm this request, because the id is missing or already in it
    } else if (!isDone) {
      await sendOnce(request, () => {
        unconfirmedRequests.add(key);
        return wasProcessed().catch(() => {
          void fetchOwnRecordLater();
          return false;
        });
      });
    }
    unconfirmedRequests.delete(key);
  } catch (failure) {
    if (!isSignedOut()) throw failure;
  }
  return isSignedOut() ? 'signedOut' : 'done';
}

/** Sends a report to the team. Repeated calls with the same text share the pending request, so it is sent once. */
export function reportToTeam(
  list: 'reportedPostIds' | 'supportedPostIds' | 'blockedUserIds',
  id: string | undefined,
  request: () => Promise<unknown>,
  text = '',
): Promise<SubmitResult> {
  const key = `${list} ${id} ${text}`;
  const pendingReport = id && pendingReports.get(key);
  if (pendingReport) return pendingReport;
  const newReport = submitOnce(list, id, request, text).finally(() => {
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
