import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { listDate } from '@/services/chat/chatDates';
import type { ActivityGroup } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { member } from '@/services/session/appStore';

dayjs.extend(utc);

/** What members read as one line: somebody, and maybe others, did something about one post or comment. */
export type NotificationGroup = ActivityGroup & {
  /** Of the newest activity. */
  date: string;
};

/** Without what the member did, and without anybody who is blocked. What remains may be nothing. */
function visible(group: ActivityGroup): NotificationGroup[] {
  const isHidden = (actorId: string | undefined) =>
    actorId === member().oauthId || isBlocked(actorId);
  const activities = group.activities.filter(({ actor }) => !isHidden(actor?.id));
  const [newest] = activities;
  const hidden = group.activities.flatMap(({ actor }) =>
    actor && isHidden(actor.id) ? [actor.id] : [],
  );
  const activity_count = group.activity_count - hidden.length;
  if (!newest || activity_count <= 0) return [];
  return [
    {
      ...group,
      activities,
      activity_count,
      actor_count: group.actor_count - new Set(hidden).size,
      date: listDate(dayjs.utc(newest.time).valueOf()),
    },
  ];
}

export const visibleGroups = (groups: readonly ActivityGroup[]): NotificationGroup[] =>
  groups.flatMap(visible);
