import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { listDate } from '@/lib/chatDates';
import type { ActivityGroup } from '@/services/feeds/types';
import { withoutActors } from '@/services/feeds/withoutActors';
import { member } from '@/services/session/appStore';

dayjs.extend(utc);

/** What members read as one line: somebody, and maybe others, did something about one post or comment. */
export type NotificationGroup = ActivityGroup & {
  /** Of the newest activity. */
  date: string;
};

/** Without what the member did. */
export const visibleGroups = (groups: readonly ActivityGroup[]): NotificationGroup[] =>
  withoutActors(groups, (actorId) => actorId === member().oauthId).map((group) => ({
    ...group,
    date: listDate(dayjs.utc(group.activities[0]?.time).valueOf()),
  }));
