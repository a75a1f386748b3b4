import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { formatListDate } from '@/lib/chatDates';
import type { ActivityGroup } from '@/services/feeds/types';
import { excludeActivities } from '@/services/feeds/excludeActivities';
import { member } from '@/services/session/appStore';

dayjs.extend(utc);

/** One row in the list of notifications: one or more members did the same with a post or comment. */
export type NotificationGroup = ActivityGroup & {
  /** Date of the newest activity, as the list shows it. */
  date: string;
};

/** Removes the member's own activities, and formats the dates. */
export const toNotificationGroups = (groups: readonly ActivityGroup[]): NotificationGroup[] =>
  excludeActivities(groups, (actorId) => actorId === member().oauthId).map((group) => ({
    ...group,
    date: formatListDate(dayjs.utc(group.activities[0]?.time).valueOf()),
  }));
