import { doOnce } from '@/lib/lostAnswers';
import { appEvents } from '@/resources/appEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';

type List = 'blockedUserIds' | 'hiddenUserIds' | 'reportedPostIds' | 'supportedPostIds';

const report = (failure: unknown) => QVErrorTracker.notify(failure);

/** Feed authors keep their name in `data`, chat partners beside their id. */
export const nameOf = (one?: ModeratedMember): string =>
  one?.data?.name || one?.displayName || one?.name || '';

/** What is on screen goes by these lists, so it changes at once. The back end's own record follows. */
export function addToList(list: List, id: string | undefined): void {
  const { [list]: known, oauthId } = member();
  if (id && !known.includes(id)) void actions().setUserProfile({ [list]: [...known, id] });
  actions().fetchMyProfile(oauthId).catch(report);
}

/** Steps whose answer was lost: the back end may have taken them. */
const unanswered = new Set<string>();
onSessionEnd(() => unanswered.clear());

const readRecord = () => actions().fetchMyProfile(member().oauthId);

/** The app follows what the back end has done as soon as that can be read. */
async function followLater(): Promise<void> {
  const { oauthId } = member();
  for (const seconds of [5, 15, 30, 60, 120, 300]) {
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
    if (member().oauthId !== oauthId) return;
    const isRead = await readRecord().then(Boolean, () => false);
    if (isRead) return;
  }
}

/**
 * Takes a step after which the id stands in a list of the member's own record. When its answer is lost the record tells
 * whether it was taken, so it isn't taken twice. Fails when it wasn't.
 */
export async function takeStep(
  list: List,
  id: string | undefined,
  act: () => Promise<unknown>,
): Promise<void> {
  if (!id || member()[list].includes(id)) {
    await act();
    return;
  }
  const isTaken = async () => {
    await readRecord();
    return member()[list].includes(id);
  };
  const key = `${list} ${id}`;
  if (unanswered.has(key) && (await isTaken())) return;
  await doOnce(act, () => {
    unanswered.add(key);
    return isTaken().catch(() => {
      void followLater();
      return false;
    });
  });
  unanswered.delete(key);
}

/** The member leaves the lists, and today's match may have been the same one. */
function takeAway(list: List, id: string): void {
  addToList(list, id);
  void actions().removeUserFromMemberLists(id);
  QVDeepLinks.handleDeepLink({ deeplink: appEvents.REFRESH_TODAYS_MATCH }).catch(report);
}

/** What follows every block, wherever it began. The pages about the member close by themselves. */
export function partWith(id: string): void {
  takeAway('blockedUserIds', id);
  deleteConversationsWith(id);
}

/** Fails when the back end doesn't have it. */
export async function blockMember({ id = '' }: ModeratedMember, from?: string): Promise<void> {
  await takeStep('blockedUserIds', id, () => actions().blockUser(id, from));
  partWith(id);
}

/** Fails when the back end doesn't have it. */
export async function hideMember({ id = '' }: ModeratedMember, from?: string): Promise<void> {
  await takeStep('hiddenUserIds', id, () => actions().hideUser({ userId: id, from }));
  takeAway('hiddenUserIds', id);
}
