import { isOfTeam } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { mayHaveSucceeded, getFailureKind } from '@/lib/failures';
import { focusNextRowAfterRemoval } from '@/platform/browser/focusNextRow';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { FeedActivity } from '@/services/feeds/types';
import { deleteComment, deletePost } from '@/services/posts/deletions';
import { watchForPageChange } from '@/services/navigation/watchForPageChange';
import { changePost, applyDeletion } from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import {
  getAuthor,
  flattenRecord,
  isActive,
  isComment,
  type Author,
  type FlatRecord,
  type PostOrComment,
} from './authors';
import { isBlocked } from './isBlocked';

export interface KebabMenuItem {
  label: string;
  action: () => void;
  testId?: string;
}

type OnRecord = (record: FlatRecord) => void;
type OnAuthor = (author: Author, record: FlatRecord) => void;

/** A post or comment, and callbacks for the menu's actions. Apart from deleting, actions without a callback aren't offered. */
export interface PostMenuOptions {
  activityOrReaction: PostOrComment;
  /** The post that a comment belongs to. Can be omitted: only pinning and promoting use it, and comments don't offer these. */
  activity?: FeedActivity;
  // The following callbacks are called after the action has succeeded.
  onDeleteActivity?: OnRecord;
  onDeleteComment?: OnRecord;
  onPinActivity?: OnRecord;
  onPinLiveActivity?: OnRecord;
  onPromoteActivity?: OnRecord;
  onUnpromoteActivity?: OnRecord;
  // The following callbacks perform the action themselves.
  onEditPressed?: OnRecord;
  /** Un-pins a post. "Message" doesn't refer to the chat here. */
  unpinMessage?: OnRecord;
  onPressReportUser?: OnAuthor;
  onPressHideUserPosts?: OnAuthor;
  onBlockUser?: OnAuthor;
  onPressSupportUser?: OnAuthor;
}

/** Returns which actions the signed-in member may use on the post or comment. */
function getAllowedActions(record: PostOrComment) {
  const { oauthId, permissions } = member();
  const author = getAuthor(record);
  const isAuthorActive = isActive(author);
  const isOwn = isAuthorActive && author.id === oauthId;
  const isAuthorAvailable = isAuthorActive && !isBlocked(author.id);
  const isAvailablePost = isAuthorAvailable && !isComment(record);
  return {
    edit: isOwn,
    delete: isOwn || Boolean(permissions.canDeleteOthersPosts),
    /** Reporting, hiding and blocking the author, and finding support for them. */
    moderateAuthor: isAuthorAvailable && !isOwn && !isOfTeam(author),
    pin: isAvailablePost && permissions.canPinPosts === true,
    pinLive: isAvailablePost && permissions.canPinLiveChats === true,
    /** Promoting a post tags it for the email digest. */
    promote: isAvailablePost && permissions.canTagActivities === true,
  };
}

/**
 * Sends the request of a menu item, then calls `onDone`. Shows an alert if the request fails. `title` is the name of the action.
 * The alert only shows it if the member has left the page: on the page itself, it is obvious which action has failed.
 */
async function runAction(
  title: string,
  { id, activity_id: parentPostId }: FlatRecord,
  request: () => Promise<unknown>,
  onDone: () => void,
): Promise<void> {
  const hasLeftPage = watchForPageChange();
  const session = currentSession();
  try {
    await request();
  } catch (failure) {
    if (session !== currentSession()) return;
    const isDeleted = getFailureKind(failure) === 'gone';
    if (isDeleted && parentPostId) applyDeletion(id);
    // The action may have succeeded although its response was lost. Then refetching shows its effect, e.g. that the post is
    // pinned. Refetching also removes the post if it was deleted.
    else if (isDeleted || mayHaveSucceeded(failure)) void refetchPosts([parentPostId ?? id]);
    if (hasLeftPage()) {
      // On another page, a deleted post doesn't matter to the member.
      if (!isDeleted) void QVAlerts.showAlert(title, strings.errors.somethingWentWrong);
      return;
    }
    if (isDeleted) {
      QVAlerts.showToast(strings.errors.postIsGone);
      return;
    }
    const message = failure instanceof Error ? failure.message : '';
    void QVAlerts.showAlert(strings.errors.somethingWentWrong, message);
    return;
  }
  if (session === currentSession()) onDone();
}

function confirmDeletion(options: PostMenuOptions, flatRecord: FlatRecord): void {
  const { activityOrReaction: record, onDeleteComment, onDeleteActivity } = options;
  const { errors, feed, labels } = strings;
  if (flatRecord.is_pinned || flatRecord.is_pinned_live) {
    void QVAlerts.showAlert(errors.whoYouCallingPinhead, errors.whoYouCallingPinheadMsg); // asks the member to un-pin it first
    return;
  }
  QVAlerts.showDestructiveAlertWithCancel(labels.delete, feed.deleteThisPost, labels.delete, () => {
    focusNextRowAfterRemoval();
    void (isComment(record)
      ? runAction(
          labels.deleteComment,
          flatRecord,
          () => deleteComment(record.id),
          () => {
            void refetchPosts([record.activity_id]); // its replies are deleted as well, which changes the post's counts
            onDeleteComment?.(flatRecord);
          },
        )
      : runAction(
          labels.deletePost,
          flatRecord,
          () => deletePost(record.id, record.actor?.id),
          () => onDeleteActivity?.(flatRecord),
        ));
  });
}

/** Un-pins a post. For the `unpinMessage` callback of groups. */
export const unpin = (groupId: string, post: FlatRecord): Promise<void> =>
  runAction(
    strings.feed.unpin,
    post,
    () => actions().unpinActivity(groupId, post.id, post.is_pinned_live),
    () =>
      changePost(
        post.id,
        post.is_pinned_live
          ? { is_pinned_live: false, was_pinned_live: true }
          : { is_pinned: false },
      ),
  );

/** Menu items of a post or comment. In a sheet, the labels are shorter, and there are no actions on the author. */
export function getPostMenuItems(options: PostMenuOptions, isSheet = false): KebabMenuItem[] {
  const { activityOrReaction: record, activity } = options;
  const { onEditPressed, unpinMessage, onPinActivity, onPinLiveActivity } = options;
  const { onPromoteActivity, onUnpromoteActivity } = options;
  const { feed, groups, labels } = strings;
  const flatRecord = flattenRecord(record);
  const author = getAuthor(record);
  const can = getAllowedActions(record);
  const canUnpin = (flatRecord.is_pinned && can.pin) || (flatRecord.is_pinned_live && can.pinLive);
  const isPromoted = Boolean(flatRecord.tagged_for_email_digest);

  const pin = (live: boolean, onDone?: OnRecord) => () =>
    void runAction(
      live ? feed.pinLive : feed.pin,
      flatRecord,
      () => actions().pinActivity(activity?.feedId ?? flatRecord.feedId ?? '', flatRecord.id, live),
      () => {
        changePost(flatRecord.id, live ? { is_pinned_live: true } : { is_pinned: true });
        onDone?.(flatRecord);
      },
    );
  const promote = (name: 'promoteActivity' | 'unpromoteActivity', onDone?: OnRecord) => () =>
    void runAction(
      name === 'promoteActivity' ? feed.promote : feed.unpromote,
      flatRecord,
      () => actions()[name](activity?.id ?? flatRecord.id),
      () => {
        changePost(flatRecord.id, { tagged_for_email_digest: name === 'promoteActivity' });
        onDone?.(flatRecord);
      },
    );
  const createAuthorItem = (label: string, testId: string, callback?: OnAuthor) => ({
    when: !isSheet && can.moderateAuthor && callback,
    label: formatString(label, author?.data?.name ?? ''),
    testId,
    action: () => author && callback?.(author, flatRecord),
  });

  return [
    {
      when: can.edit && onEditPressed,
      label: isSheet ? labels.edit : labels.editPost,
      testId: testIds.KEBAB_MENU_EDIT,
      action: () => onEditPressed?.(flatRecord),
    },
    {
      when: can.delete,
      label: isSheet ? labels.delete : labels.deletePost,
      testId: testIds.KEBAB_MENU_DELETE,
      action: () => confirmDeletion(options, flatRecord),
    },
    createAuthorItem(groups.reportPost, testIds.KEBAB_MENU_REPORT, options.onPressReportUser),
    createAuthorItem(labels.hidePost, testIds.KEBAB_MENU_HIDE, options.onPressHideUserPosts),
    createAuthorItem(labels.blockMember, testIds.KEBAB_MENU_BLOCK, options.onBlockUser),
    createAuthorItem(
      labels.findSupport,
      testIds.KEBAB_MENU_SUPPORT,
      QVConfig.get('enableSupportModeration') ? options.onPressSupportUser : undefined,
    ),
    {
      when: canUnpin && unpinMessage,
      label: feed.unpin,
      testId: testIds.KEBAB_MENU_UNPIN,
      action: () => unpinMessage?.(flatRecord),
    },
    {
      when: !canUnpin && can.pin && onPinActivity,
      label: feed.pin,
      testId: testIds.KEBAB_MENU_PIN,
      action: pin(false, onPinActivity),
    },
    {
      when: !canUnpin && can.pinLive && onPinLiveActivity,
      label: feed.pinLive,
      testId: testIds.KEBAB_MENU_PIN_LIVE,
      action: pin(true, onPinLiveActivity),
    },
    {
      when: can.promote && isPromoted && onUnpromoteActivity,
      label: feed.unpromote,
      testId: testIds.KEBAB_MENU_UNPROMOTE,
      action: promote('unpromoteActivity', onUnpromoteActivity),
    },
    {
      when: can.promote && !isPromoted && onPromoteActivity,
      label: feed.promote,
      testId: testIds.KEBAB_MENU_PROMOTE,
      action: promote('promoteActivity', onPromoteActivity),
    },
  ]
    .filter(({ when }) => when)
    .map(({ label, testId, action }) => ({ label, testId, action }));
}
