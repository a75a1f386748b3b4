import { appEvents } from '@/resources/appEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { actions, member } from '@/services/session/appStore';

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

/** The member leaves the lists, and today's match may have been the same one. */
export function takeAway(list: List, id: string): void {
  addToList(list, id);
  void actions().removeUserFromMemberLists(id);
  QVDeepLinks.handleDeepLink({ deeplink: appEvents.REFRESH_TODAYS_MATCH }).catch(report);
}

/** Fails when the back end doesn't have it. */
export async function blockMember({ id = '' }: ModeratedMember, from?: string): Promise<void> {
  await actions().blockUser(id, from);
  takeAway('blockedUserIds', id);
}

/** Fails when the back end doesn't have it. */
export async function hideMember({ id = '' }: ModeratedMember, from?: string): Promise<void> {
  await actions().hideUser(member().oauthId, id, from);
  takeAway('hiddenUserIds', id);
}
