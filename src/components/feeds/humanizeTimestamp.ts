import { getTimeFromActivity } from '@/services/feeds/activityDisplay';

/** Formats a timestamp of the feed service for display. */
export const humanizeTimestamp = (time: string): string => getTimeFromActivity({ time });
