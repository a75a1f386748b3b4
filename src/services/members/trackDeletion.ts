/*
 * Classifies a deleted record as a post, a comment or a second-level comment and sends that to
 * analytics with the member's role.
 */
import { ucfirst } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { FlatRecord } from './authors';

const { COMMENT, POST_OR_COMMENT_DELETED, SECOND_LEVEL_COMMENT } = analyticsEvents.GROUPS;

/** Tracks a deleted post or comment in analytics. If its number of comments is unknown, `HasChildren` is `fallback`. */
export function trackDeletion(item: FlatRecord, fallback: false | 'N/A' = false): void {
  const { permissions } = member();
  const isComment = item.activity_id !== undefined;
  const counts = isComment ? item.children_counts : item.reaction_counts;
  // A comment without a level counts as `COMMENT`, because `Number(undefined)` is NaN and fails
  // `>= 2`. An empty role title falls through to `roleName`.
  QVAnalytics.event(POST_OR_COMMENT_DELETED, {
    HasChildren: counts ? (counts.comment ?? 0) > 0 : fallback,
    Type: !isComment ? 'Post' : Number(item.level) >= 2 ? SECOND_LEVEL_COMMENT : COMMENT,
    'Deleted By': permissions?.role?.title || ucfirst(permissions?.roleName),
  });
}
