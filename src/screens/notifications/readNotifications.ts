import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { listDate } from '@/lib/chatDates';
import type { ActivityGroup } from '@/services/feeds/types';
import { withoutActors } from '@/services/feeds/withoutActors';
import { member } from '@/services/session/appStore';

dayjs.extend(utc);

/** One row in the list of notifications: one or more members did the same with a post or comment. */
export type NotificationGroup = ActivityGroup & {
  /** Date of the newest activity, as the list shows it. */
  date: string;
};

/** Removes the member's own activities, and formats the dates. */
export const toNotificationGroups = (groups: readonly ActivityGroup[]): NotificationGroup[] =>
  withoutActors(groups, (actorId) => actorId === member().oauthId).map((group) => ({
    ...group,
    date: listDate(dayjs.utc(group.activities[0]?.time).valueOf()),
  }));
