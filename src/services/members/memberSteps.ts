import { doOnce } from '@/lib/lostAnswers';
import { pause } from '@/platform/pause';
import { appEvents } from '@/resources/appEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { currentSession } from '@/store/session';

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
/** What the team is being told about posts. */
const underWay = new Map<string, Promise<boolean>>();
onSessionEnd(() => {
  unanswered.clear();
  underWay.clear();
});

const readRecord = () => actions().fetchMyProfile(member().oauthId);

/** The app follows what the back end has done as soon as that can be read. */
async function followLater(): Promise<void> {
  const { oauthId } = member();
  for (const seconds of [5, 15, 30, 60, 120, 300]) {
    await pause(seconds * 1000);
    if (member().oauthId !== oauthId) return;
    const isRead = await readRecord().then(Boolean, () => false);
    if (isRead) return;
  }
}

/** When the answer is lost the record tells whether the step was taken, so it isn't taken twice. */
async function takeOnce(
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

/**
 * Takes a step after which the id stands in a list of the member's own record. Fails when it wasn't taken. False when the
 * member has signed out meanwhile: what would follow is not for whoever is there by now.
 */
export async function takeStep(...step: Parameters<typeof takeOnce>): Promise<boolean> {
  const session = currentSession();
  try {
    await takeOnce(...step);
  } catch (failure) {
    if (session === currentSession()) throw failure;
  }
  return session === currentSession();
}

/**
 * A step that tells the team something about a post. Whoever goes back while it is on its way, and sends it again, has sent it
 * once.
 */
export function tellTeam(
  list: 'reportedPostIds' | 'supportedPostIds',
  id: string | undefined,
  act: () => Promise<unknown>,
): Promise<boolean> {
  const key = `${list} ${id}`;
  const begun = id && underWay.get(key);
  if (begun) return begun;
  const step = takeStep(list, id, act).finally(() => underWay.delete(key));
  underWay.set(key, step);
  return step;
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

/** Fails when the back end doesn't have it. False for a member who has signed out meanwhile. */
export async function blockMember({ id = '' }: ModeratedMember, from?: string): Promise<boolean> {
  const isTaken = await takeStep('blockedUserIds', id, () => actions().blockUser(id, from));
  if (isTaken) partWith(id);
  return isTaken;
}

/** As `blockMember`. */
export async function hideMember({ id = '' }: ModeratedMember, from?: string): Promise<boolean> {
  const isTaken = await takeStep('hiddenUserIds', id, () =>
    actions().hideUser({ userId: id, from }),
  );
  if (isTaken) takeAway('hiddenUserIds', id);
  return isTaken;
}
