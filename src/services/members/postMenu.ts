import { isOfTeam } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { isUncertain, kindOf } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { FeedActivity } from '@/services/feeds/types';
import { deleteComment, deletePost } from '@/services/posts/deletions';
import { watchPage } from '@/services/navigation/watchPage';
import { changePost, noteDeletion } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import {
  authorOf,
  flattened,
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

type OnItem = (item: FlatRecord) => void;
type OnAuthor = (author: Author, item: FlatRecord) => void;

/** What a screen lets members do. Apart from deleting, an entry exists only when its callback is there. */
export interface MenuOptionsRequest {
  activityOrReaction: PostOrComment;
  /** The post that a comment belongs to. */
  activity?: FeedActivity;
  /** These hear of what has been done. */
  onDeleteActivity?: OnItem;
  onDeleteComment?: OnItem;
  onPinActivity?: OnItem;
  onPinLiveActivity?: OnItem;
  onPromoteActivity?: OnItem;
  onUnpromoteActivity?: OnItem;
  /** These do it themselves. */
  onEditPressed?: OnItem;
  unpinMessage?: OnItem;
  onPressReportUser?: OnAuthor;
  onPressHideUserPosts?: OnAuthor;
  onBlockUser?: OnAuthor;
  onPressSupportUser?: OnAuthor;
}

/** What the signed-in member may do with the record, and about its author. */
function rightsOver(record: PostOrComment) {
  const { oauthId, permissions: rights } = member();
  const author = authorOf(record);
  const isKnown = isActive(author);
  const isOwn = isKnown && author.id === oauthId;
  const isNear = isKnown && !isBlocked(author.id);
  const isPost = isNear && !isComment(record);
  return {
    edit: isOwn,
    delete: isOwn || Boolean(rights.canDeleteOthersPosts),
    report: isNear && !isOwn && !isOfTeam(author),
    pin: isPost && rights.canPinPosts === true,
    pinLive: isPost && rights.canPinLiveChats === true,
    promote: isPost && rights.canTagActivities === true,
  };
}

async function attempt(
  what: string,
  { id, activity_id: postId }: FlatRecord,
  run: () => Promise<unknown>,
  onDone: () => void,
): Promise<void> {
  const isLeft = watchPage();
  const session = currentSession();
  try {
    await run();
  } catch (failure) {
    if (session !== currentSession()) return;
    const isGoneNow = kindOf(failure) === 'gone';
    if (isGoneNow && postId) noteDeletion(id);
    // It may have been done all the same. Then the menu offers the way back.
    else if (isGoneNow || isUncertain(failure)) void readAgain([postId ?? id]);
    if (isLeft()) {
      // What is gone concerns nobody there.
      if (!isGoneNow) void QVAlerts.showAlert(what, strings.errors.somethingWentWrong);
      return;
    }
    if (isGoneNow) {
      QVAlerts.showToast(strings.errors.postIsGone);
      return;
    }
    const message = failure instanceof Error ? failure.message : '';
    void QVAlerts.showAlert(strings.errors.somethingWentWrong, message);
    return;
  }
  if (session === currentSession()) onDone();
}

function askToDelete(request: MenuOptionsRequest, item: FlatRecord): void {
  const { activityOrReaction: record, onDeleteComment, onDeleteActivity } = request;
  const { errors, feed, labels } = strings;
  if (item.is_pinned || item.is_pinned_live) {
    void QVAlerts.showAlert(errors.whoYouCallingPinhead, errors.whoYouCallingPinheadMsg);
    return;
  }
  QVAlerts.showDestructiveAlertWithCancel(labels.delete, feed.deleteThisPost, labels.delete, () => {
    void (isComment(record)
      ? attempt(
          labels.deleteComment,
          item,
          () => deleteComment(record.id),
          () => {
            void readAgain([record.activity_id]); // it took its replies along, and they were counted as well
            onDeleteComment?.(item);
          },
        )
      : attempt(
          labels.deletePost,
          item,
          () => deletePost(record.id, record.actor?.id),
          () => onDeleteActivity?.(item),
        ));
  });
}

/** What a group does when "Un-Pin" is chosen. */
export const unpin = (groupId: string, post: FlatRecord): Promise<void> =>
  attempt(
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

/** The menu of a post or comment. As a sheet it has shorter texts, and nothing that concerns the author. */
export function menuEntries(request: MenuOptionsRequest, isSheet = false): KebabMenuItem[] {
  const { activityOrReaction: record, activity } = request;
  const { onEditPressed, unpinMessage, onPinActivity, onPinLiveActivity } = request;
  const { onPromoteActivity, onUnpromoteActivity } = request;
  const { feed, groups, labels } = strings;
  const item = flattened(record);
  const author = authorOf(record);
  const can = rightsOver(record);
  const canUnpin = (item.is_pinned && can.pin) || (item.is_pinned_live && can.pinLive);
  const isPromoted = Boolean(item.tagged_for_email_digest);

  const pin = (live: boolean, onDone?: OnItem) => () =>
    void attempt(
      live ? feed.pinLive : feed.pin,
      item,
      () => actions().pinActivity(activity?.feedId ?? item.feedId ?? '', item.id, live),
      () => {
        changePost(item.id, live ? { is_pinned_live: true } : { is_pinned: true });
        onDone?.(item);
      },
    );
  const promote = (name: 'promoteActivity' | 'unpromoteActivity', onDone?: OnItem) => () =>
    void attempt(
      name === 'promoteActivity' ? feed.promote : feed.unpromote,
      item,
      () => actions()[name](activity?.id ?? item.id),
      () => {
        changePost(item.id, { tagged_for_email_digest: name === 'promoteActivity' });
        onDone?.(item);
      },
    );
  const aboutAuthor = (label: string, testId: string, callback?: OnAuthor) => ({
    when: !isSheet && can.report && callback,
    label: formatString(label, author?.data?.name ?? ''),
    testId,
    action: () => author && callback?.(author, item),
  });

  return [
    {
      when: can.edit && onEditPressed,
      label: isSheet ? labels.edit : labels.editPost,
      testId: testIds.KEBAB_MENU_EDIT,
      action: () => onEditPressed?.(item),
    },
    {
      when: can.delete,
      label: isSheet ? labels.delete : labels.deletePost,
      testId: testIds.KEBAB_MENU_DELETE,
      action: () => askToDelete(request, item),
    },
    aboutAuthor(groups.reportPost, testIds.KEBAB_MENU_REPORT, request.onPressReportUser),
    aboutAuthor(labels.hidePost, testIds.KEBAB_MENU_HIDE, request.onPressHideUserPosts),
    aboutAuthor(labels.blockMember, testIds.KEBAB_MENU_BLOCK, request.onBlockUser),
    aboutAuthor(
      labels.findSupport,
      testIds.KEBAB_MENU_SUPPORT,
      QVConfig.get('enableSupportModeration') ? request.onPressSupportUser : undefined,
    ),
    {
      when: canUnpin && unpinMessage,
      label: feed.unpin,
      testId: testIds.KEBAB_MENU_UNPIN,
      action: () => unpinMessage?.(item),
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
