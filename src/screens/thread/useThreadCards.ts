import { setStringAsync } from 'expo-clipboard';
import { useMemo, useState } from 'react';
import { showActionSheet } from '@/components/menus/bottomSheet';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { QVConfig } from '@/config/QVConfig';
import { checkIfUserCanPostInGroup, getGroupTypeFromId, isReadOnly } from '@/lib/groupRules';
import { showDialog } from '@/platform/dialog';
import { notificationEventBus } from '@/platform/eventBus';
import { dismissKeyBoard } from '@/platform/permissions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { openWrittenLink } from '@/services/links/openWrittenLink';
import {
  authorOf,
  flattened,
  isActive,
  permissionsOf,
  type FlatRecord,
  type PostOrComment,
} from '@/services/members/authors';
import { isBlocked } from '@/services/members/isBlocked';
import { groupMemberActions } from '@/services/members/memberActions';
import {
  menuEntries,
  type KebabMenuItem,
  type MenuOptionsRequest,
} from '@/services/members/postMenu';
import { reportDeletion } from '@/services/members/reportDeletion';
import { goTo } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { useAppSelector } from '@/store';
import type { ThreadStore } from './state/ThreadStore';
import type { ThreadComposer } from './useThreadComposer';

const { EMAIL_DIGEST_POST, GROUPS, MP_ACTIONS } = analyticsEvents;

interface Thread {
  store: ThreadStore;
  feedId?: string;
  feedName?: string;
  groupType?: string;
  homeOrForum: 'home' | 'forum';
  openPicture: (address: string) => void;
  composer: Pick<ThreadComposer, 'mention' | 'reply' | 'edit'>;
  /** The post is gone. */
  leave: () => void;
}

/** What all cards of a thread have in common. */
export type ThreadCardProps = Omit<FeedActivityCardProps, 'activity'>;

function copyAddress(feedId: string | undefined, item: FlatRecord): void {
  const link = `${QVConfig.get('deeplinkPrefix')}groups/${feedId}/${item.foreign_id}`;
  void setStringAsync(link);
  showDialog('', `${link}\n\nhas been copied to the clipboard.`, [{ text: strings.labels.ok }]);
}

/** What the cards can do. It is made once, so that no card is drawn again for it. */
function createActions({ store, feedId, feedName, homeOrForum, ...thread }: Thread) {
  const { composer, openPicture, leave } = thread;
  const members = groupMemberActions({ feedId, feedName });

  const openAuthorSheet = (record: PostOrComment): void => {
    const author = authorOf(record);
    if (!isActive(author) || isBlocked(author.id)) return;
    const isOwn = author.id === member().oauthId;
    const isVisible = isOwn || permissionsOf(record)?.canOthersViewProfile !== false;
    const entry = (label: string, Action: string, act: () => unknown): KebabMenuItem => ({
      label,
      action() {
        QVAnalytics.event(GROUPS.PROFILE_TAPPED, { Action });
        void act();
      },
    });
    const { VIEW_PROFILE, MENTION } = MP_ACTIONS;
    const view = entry(strings.groups.viewProfile, VIEW_PROFILE, () =>
      members.viewProfile(author.id),
    );
    const mention = entry(`@${author.data?.name}`, MENTION, () => composer.mention(author));
    const copy = {
      label: strings.devMode.showDeepLinkToMessage,
      action: () => copyAddress(feedId, flattened(record)),
    };
    showActionSheet([
      ...(isVisible ? [view] : []),
      ...(isOwn ? [] : [mention]),
      ...(QVConfig.get('devMode') ? [copy] : []),
    ]);
  };

  const about: Partial<MenuOptionsRequest> = {
    onEditPressed: composer.edit,
    onPressReportUser: (author, item) => void members.reportUser(author, item),
    onPressSupportUser: (author, item) => void members.supportUser(author, item),
    onBlockUser: (author) => void members.blockUser(author),
    onPressHideUserPosts: (author) => void members.hideUser(author),
  };
  return {
    homeOrForum,
    feedOrThread: 'thread',
    onToggleReaction: store.toggle,
    onToggleChildReaction: store.toggle,
    onPressAvatar: openAuthorSheet,
    onPressImage: openPicture,
    onPressMention: members.onPressMention,
    onPressReply: composer.reply,
    onPressLink: (address) => void dismissKeyBoard().then(() => openWrittenLink(address)),
    onPressReactions: (activity) =>
      void dismissKeyBoard().then(() =>
        goTo('ReactionsListContainer', {
          activity,
          previousComponents: [constants.COMPONENT_GROUP_CHAT],
        }),
      ),
    getKebabMenu: (post) =>
      menuEntries({
        ...about,
        activityOrReaction: post,
        onDeleteActivity(activity) {
          notificationEventBus.trigger('GROUP_DELETED_ACTIIVITY_LISTENER', { activity });
          leave();
        },
        onPromoteActivity({ id }) {
          QVAnalytics.event(EMAIL_DIGEST_POST, { Property: id });
          store.changePost({ tagged_for_email_digest: true });
        },
        onUnpromoteActivity: () => store.changePost({ tagged_for_email_digest: false }),
      }),
    getKebabReactionMenu: (comment) =>
      menuEntries({
        ...about,
        activityOrReaction: comment,
        activity: store.getState().post ?? undefined,
        onDeleteComment(item) {
          store.deleteComment(item.id);
          reportDeletion(item);
        },
      }),
  } satisfies ThreadCardProps;
}

/** How the post, the comments and the replies behave in this thread. */
export function useThreadCards(thread: Thread): ThreadCardProps {
  const { feedId, groupType } = thread;
  const [actions] = useState(() => createActions(thread));
  const userCanPostPermission = useAppSelector(({ community: { groups }, user }) =>
    checkIfUserCanPostInGroup(groupType ?? getGroupTypeFromId(groups, feedId), user.permissions),
  );
  const isArchived = useAppSelector(({ community }) => isReadOnly(community.groups, feedId));
  return useMemo(
    () => ({ ...actions, userCanPostPermission, isReadOnly: isArchived }),
    [actions, userCanPostPermission, isArchived],
  );
}
