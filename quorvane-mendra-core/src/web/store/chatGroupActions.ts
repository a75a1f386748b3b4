import type { CoreUser } from '../../model';
import { getPlatform } from '../../platform';
import {
  getMyChatGroups,
  getPublicChatGroups,
  isLoggedIn,
  setForumActivities,
  type ForumActivity,
} from '../../services';
import { setHasNewForGroups } from '../feeds';
import type { ActionOf } from './actions';
import { appCode, attempt, inSession, sorry } from './attempt';
import { packageStore } from './packageStore';
import type { KnownChatGroup, StoredAccount } from './state';

const NOT_LOADED = "We're unable to load your groups at this time. Please try again.";

export const setChatGroupNewAction = async (
  chatGroupId: string,
): Promise<ActionOf<'SET_CHAT_GROUP_NEW'> | null> =>
  chatGroupId ? { type: 'SET_CHAT_GROUP_NEW', chatGroupId } : null;

export const clearChatGroups = async (): Promise<ActionOf<'CLEAR_CHAT_GROUP'>> => ({
  type: 'CLEAR_CHAT_GROUP',
  chatGroups: [],
});

type Member = Pick<CoreUser, '_id'> & { userAccount?: StoredAccount | null };

const current = (): Member => {
  const { userId, userAccount } = packageStore.getCurrentState().userState;
  return { _id: userId ?? '', userAccount };
};

const timeOf = (time: KnownChatGroup['lastViewed']): number => new Date(time ?? 0).getTime();

/** What the page kept of a group, unless the service knows of a later visit: what was new then has been seen. */
export function withVisit(group: KnownChatGroup, visits: readonly ForumActivity[]): KnownChatGroup {
  const visit = visits.find(({ chatGroupId }) => chatGroupId === group._id);
  return visit && timeOf(visit.lastViewed) > timeOf(group.lastViewed)
    ? { ...group, lastViewed: visit.lastViewed, hasNew: false }
    : group;
}

async function ownGroups(appName: string, member: Member): Promise<KnownChatGroup[]> {
  const { blockStatus, chatGroupActivities } = member.userAccount ?? {};
  const blocked = new Set([...(blockStatus?.blockedMe ?? []), ...(blockStatus?.blockedByMe ?? [])]);
  const visits: ForumActivity[] = chatGroupActivities ?? [];
  const kept = (await getPlatform().getChatGroupData())?.chatGroups ?? [];
  let hasFirstVisit = false;
  const groups = (await getMyChatGroups(appName)).map((group): KnownChatGroup => {
    const known = kept.find(({ _id }) => _id === group._id) ?? { _id: group._id };
    const { lastViewed = Date.now(), hasNew } = withVisit(known, visits);
    if (!visits.some(({ chatGroupId }) => chatGroupId === group._id)) {
      visits.push({ chatGroupId: group._id, lastViewed: timeOf(lastViewed) });
      hasFirstVisit = true;
    }
    return { ...group, hasNew, lastViewed };
  });
  // The groups hold what was found out before a failure.
  await setHasNewForGroups(groups, member._id, blocked).catch((error: unknown) =>
    console.error('New posts in groups are not all known', error),
  );
  if (hasFirstVisit) await setForumActivities(visits, appName);
  return groups;
}

/**
 * The member's groups, or those that visitors see. After a sign-in `member` is the new one: the store still holds whoever
 * was there before.
 */
export const loadChatGroups = (member?: Member): Promise<ActionOf<'LOAD_CHAT_GROUP'> | undefined> =>
  attempt({ log: `${NOT_LOADED} - ` }, () =>
    inSession(async () => {
      const appName = await appCode();
      const chatGroups = (await isLoggedIn())
        ? await ownGroups(appName, member ?? current())
        : (await getPublicChatGroups(appName)).map((group) => ({
            ...group,
            lastViewed: Date.now(),
          }));
      return { type: 'LOAD_CHAT_GROUP', chatGroups };
    }),
  );

/** Null is the home feed. */
export const selectChatGroup = (
  chatGroupId: string | null,
): Promise<ActionOf<'SELECT_CHAT_GROUP'> | undefined> =>
  attempt({ log: `${NOT_LOADED} - `, alert: sorry(NOT_LOADED) }, async () => {
    const appName = await appCode();
    const visits = (await isLoggedIn()) ? current().userAccount?.chatGroupActivities : undefined;
    const visit = visits?.find((one) => one.chatGroupId === chatGroupId);
    if (visits && visit) {
      visit.lastViewed = Date.now();
      void setForumActivities(visits, appName).catch((error: unknown) =>
        console.error('A visit was not kept', error),
      );
    }
    return { type: 'SELECT_CHAT_GROUP', chatGroupId };
  });
