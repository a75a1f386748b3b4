/*
 * Turns a post or comment into the menu items about its author. The author's state, the signed-in
 * member's id and the permissions select the items; a press then runs the matching callback with
 * the author found here. Blocking and reporting are left out for one's own posts and for the team.
 */
import { isOfTeam } from 'quorvane-mendra-core';
import { formatString, strings } from '@/resources/strings';
import { member } from '@/services/session/appStore';
import {
  getAuthor,
  isActive,
  getAuthorPermissions,
  type Author,
  type FlatRecord,
  type PostOrComment,
} from './authors';
import type { KebabMenuItem } from './postMenu';

export type AuthorAction = (author: Author, post: FlatRecord) => unknown;

/**
 * `shouldBlock` tells the report screen to block as well. The items built below pass `true`, since
 * their label promises both.
 */
export type ReportAction = (author: Author, post: FlatRecord, shouldBlock: boolean) => unknown;

/** Menu items about the author of a post or comment. */
export function getAuthorMenuItems(
  post: PostOrComment,
  callbacks: { viewProfile: AuthorAction; blockUser: AuthorAction; reportUser: ReportAction },
): KebabMenuItem[] {
  const author = getAuthor(post);
  if (!isActive(author)) return [];
  const isOwn = author.id === member().oauthId;
  const canView = isOwn || getAuthorPermissions(post)?.canOthersViewProfile !== false;
  const createItem = (label: string, callback: AuthorAction) => ({
    label,
    // The cast changes only the type: the callback receives the very object given as `post`.
    action: () => void callback(author, post as FlatRecord),
  });
  const { groups, labels } = strings;
  return [
    ...(canView ? [createItem(groups.viewProfile, callbacks.viewProfile)] : []),
    ...(!isOwn && !isOfTeam(author)
      ? [
          createItem(
            formatString(labels.blockMember, author.data?.name ?? ''),
            callbacks.blockUser,
          ),
          createItem(groups.reportAndBlock, (reportedAuthor, item) =>
            callbacks.reportUser(reportedAuthor, item, true),
          ),
        ]
      : []),
  ];
}
