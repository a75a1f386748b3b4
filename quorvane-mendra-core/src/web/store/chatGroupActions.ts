import type { CoreUser } from '../../model';
import { getPlatform } from '../../platform';
import {
  getMyChatGroups,
  getPublicChatGroups,
  isLoggedIn,
  setForumActivities,
  type ChatGroup,
  type ForumActivity,
} from '../../services';
import { getClient } from '../../stream';
import { setHasNewForGroups } from '../feeds';
import type { ActionOf } from './actions';
import { getAppName, attempt, inSession, isSameSession, errorAlert } from './attempt';
import { packageStore } from './packageStore';
import type { KnownChatGroup, StoredAccount } from './state';

const GROUPS_ERROR = "We're unable to load your groups at this time. Please try again.";

/** Marks a group as having new posts. */
export const setChatGroupNewAction = async (
  chatGroupId: string,
): Promise<ActionOf<'SET_CHAT_GROUP_NEW'> | null> =>
  chatGroupId ? { type: 'SET_CHAT_GROUP_NEW', chatGroupId } : null;

export const clearChatGroups = async (): Promise<ActionOf<'CLEAR_CHAT_GROUP'>> => ({
  type: 'CLEAR_CHAT_GROUP',
  chatGroups: [],
});

type Member = Pick<CoreUser, '_id'> & { userAccount?: StoredAccount | null };

const getCurrentMember = (): Member => {
  const { userId, userAccount } = packageStore.getCurrentState().userState;
  return { _id: userId ?? '', userAccount };
};

const toTimestamp = (time: KnownChatGroup['lastViewed']): number => new Date(time ?? 0).getTime();

/** Returns the group. If `visits` contains a later visit to it, updates `lastViewed` and sets `hasNew` to false. */
export function withVisit(group: KnownChatGroup, visits: readonly ForumActivity[]): KnownChatGroup {
  const visit = visits.find(({ chatGroupId }) => chatGroupId === group._id);
  return visit && toTimestamp(visit.lastViewed) > toTimestamp(group.lastViewed)
    ? { ...group, lastViewed: visit.lastViewed, hasNew: false }
    : group;
}

/** Errors are only logged: the groups can be used anyway. */
async function saveVisits(visits: ForumActivity[], appName: string): Promise<void> {
  try {
    await setForumActivities(visits, appName);
  } catch (error) {
    console.error('A visit was not kept', error);
  }
}

/** Sends the request again if it fails, because a sign-in has already removed the previous groups. */
async function fetchMemberGroups(appName: string): Promise<ChatGroup[]> {
  const client = await getClient();
  try {
    return await getMyChatGroups(appName);
  } catch (error) {
    if (!(await isSameSession(client))) throw error;
    return getMyChatGroups(appName);
  }
}

async function loadMemberGroups(appName: string, member: Member): Promise<KnownChatGroup[]> {
  const { blockStatus, chatGroupActivities } = member.userAccount ?? {};
  const blocked = new Set([...(blockStatus?.blockedMe ?? []), ...(blockStatus?.blockedByMe ?? [])]);
  const visits: ForumActivity[] = chatGroupActivities ?? [];
  const storedGroups = (await getPlatform().getChatGroupData())?.chatGroups ?? [];
  let hasChangedVisits = false;
  const groups = (await fetchMemberGroups(appName)).map((group): KnownChatGroup => {
    const storedGroup = storedGroups.find(({ _id }) => _id === group._id) ?? { _id: group._id };
    const { lastViewed = Date.now(), hasNew } = withVisit(storedGroup, visits);
    // Groups without a visit count as visited now, because `setHasNewForGroups` looks for posts since the last visit.
    if (!visits.some(({ chatGroupId }) => chatGroupId === group._id)) {
      visits.push({ chatGroupId: group._id, lastViewed: toTimestamp(lastViewed) });
      hasChangedVisits = true;
    }
    return { ...group, hasNew, lastViewed };
  });
  // Fails if there is no client for the feed service. The groups then keep the stored `hasNew`.
  await setHasNewForGroups(groups, member._id, blocked).catch((error: unknown) =>
    console.error('New posts in groups are not all known', error),
  );
  if (hasChangedVisits) await saveVisits(visits, appName);
  return groups;
}

/**
 * Loads the member's groups, or the public groups for visitors. Pass `member` after a sign-in, because the store still
 * contains the previous member.
 */
export const loadChatGroups = (member?: Member): Promise<ActionOf<'LOAD_CHAT_GROUP'> | undefined> =>
  attempt({ log: `${GROUPS_ERROR} - ` }, () =>
    inSession(async () => {
      const appName = await getAppName();
      const chatGroups = (await isLoggedIn())
        ? await loadMemberGroups(appName, member ?? getCurrentMember())
        : (await getPublicChatGroups(appName)).map((group) => ({
            ...group,
            lastViewed: Date.now(),
          }));
      return { type: 'LOAD_CHAT_GROUP', chatGroups };
    }),
  );

/** Selects a group, and saves the time of the visit for signed-in members. Null selects the home feed. */
export const selectChatGroup = (
  chatGroupId: string | null,
): Promise<ActionOf<'SELECT_CHAT_GROUP'> | undefined> =>
  attempt({ log: `${GROUPS_ERROR} - `, alert: errorAlert(GROUPS_ERROR) }, async () => {
    const appName = await getAppName();
    const visits = (await isLoggedIn())
      ? getCurrentMember().userAccount?.chatGroupActivities
      : undefined;
    const visit = visits?.find((activity) => activity.chatGroupId === chatGroupId);
    if (visits && visit) {
      visit.lastViewed = Date.now();
      void saveVisits(visits, appName);
    }
    return { type: 'SELECT_CHAT_GROUP', chatGroupId };
  });
