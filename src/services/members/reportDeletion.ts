/*
 * Builds one analytics event from a deleted record and the role in the member's permissions, and
 * hands it to `QVAnalytics`.
 */
import { ucfirst } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { FlatRecord } from './authors';

const { COMMENT, POST_OR_COMMENT_DELETED, SECOND_LEVEL_COMMENT } = analyticsEvents.GROUPS;

/** Tells analytics of a post or comment that was deleted through its menu. */
export function reportDeletion(item: FlatRecord, withoutCounts: false | 'N/A' = false): void {
  const { permissions } = member();
  const isComment = item.activity_id !== undefined;
  // Posts and comments keep their counts in different fields. Counts without a `comment` entry
  // make `HasChildren` false; only missing counts yield `withoutCounts`.
  const counts = isComment ? item.children_counts : item.reaction_counts;
  QVAnalytics.event(POST_OR_COMMENT_DELETED, {
    HasChildren: counts ? (counts.comment ?? 0) > 0 : withoutCounts,
    Type: !isComment ? 'Post' : Number(item.level) >= 2 ? SECOND_LEVEL_COMMENT : COMMENT,
    'Deleted By': permissions?.role?.title || ucfirst(permissions?.roleName),
  });
}
