/*
 * Builds the entries of an author's sheet from a post or comment and three callbacks. The author
 * and permissions are read once, when the list is built, and decide which entries exist. Pressing
 * an entry passes that author and the post to its callback.
 */
import { isOfTeam } from 'quorvane-mendra-core';
import { formatString, strings } from '@/resources/strings';
import { member } from '@/services/session/appStore';
import {
  authorOf,
  isActive,
  permissionsOf,
  type Author,
  type FlatRecord,
  type PostOrComment,
} from './authors';
import type { KebabMenuItem } from './postMenu';

export type AuthorStep = (author: Author, post: FlatRecord) => unknown;

/** What the sheet about a post's author offers. */
export function authorEntries(
  post: PostOrComment,
  steps: { viewProfile: AuthorStep; blockUser: AuthorStep; reportUser: AuthorStep },
): KebabMenuItem[] {
  const author = authorOf(post);
  // Covers a missing, deleted or disabled author; from here on the author has an id.
  if (!isActive(author)) return [];
  const isOwn = author.id === member().oauthId;
  // Missing permissions count as visible: only an explicit `false` hides the profile, and not from
  // its owner.
  const canView = isOwn || permissionsOf(post)?.canOthersViewProfile !== false;
  const entry = (label: string, step: AuthorStep) => ({
    label,
    action: () => void step(author, post as FlatRecord),
  });
  const { groups, labels } = strings;
  return [
    ...(canView ? [entry(groups.viewProfile, steps.viewProfile)] : []),
    ...(!isOwn && !isOfTeam(author)
      ? [
          entry(formatString(labels.blockMember, author.data?.name ?? ''), steps.blockUser),
          entry(groups.reportAndBlock, steps.reportUser),
        ]
      : []),
  ];
}
