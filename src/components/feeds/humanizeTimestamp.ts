import { getTimeFromActivity } from '@/services/feeds/activityDisplay';

/** A short text for a time of the feed service. */
export const humanizeTimestamp = (time: string): string => getTimeFromActivity({ time });
