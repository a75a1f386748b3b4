import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import LinkifyIt from 'linkify-it';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedActivity, FeedAttachments, FeedPicture, FeedReaction } from './types';

dayjs.extend(utc);

type ActivityOrReaction = Partial<FeedActivity> | Partial<FeedReaction>;

interface Fields {
  attachments?: FeedAttachments;
  object?: unknown;
  text?: unknown;
  time?: string;
  created_at?: string;
}

/** Comments have these fields in `data`, posts at the top level. */
const getData = (record: ActivityOrReaction): Fields =>
  'data' in record && isObject(record.data) ? record.data : {};

const linkFinder = new LinkifyIt();
/** Tested without the host, so that `https://shop.png` doesn't count as an image. */
const imageExtension = /[./](gif|jpe?g|tiff|png)$/i;

function findLinkedImage(text: string): string | null {
  const webLinks = (linkFinder.match(text) ?? []).filter(({ url }) => /^https?:/i.test(url));
  const imageLink = webLinks.find(({ url }) =>
    imageExtension.test(url.replace(/^https?:\/\/[^/?#]*/i, '').replace(/[?#].*$/s, '')),
  );
  return imageLink?.url ?? null;
}

/** Returns the first image attached to a post or comment, or else the first one that its text links to. */
export function getImageFromActivity(
  activity?: ActivityOrReaction | null,
): FeedPicture | string | null {
  if (!activity) return null;
  try {
    const data = getData(activity);
    const { attachments, object }: Fields = { ...activity, ...data };
    const attachedImage = attachments?.imagesWithData?.[0] ?? attachments?.images?.[0];
    if (attachedImage) return attachedImage;
    const text = object || data.text;
    return typeof text === 'string' ? findLinkedImage(text) : null;
  } catch {
    QVErrorTracker.notify(new Error('getImageFromActivity ERROR'), { activity: { ...activity } });
    return null;
  }
}

/**
 * Returns the same key for all URLs of an uploaded photo: the feed service adds another query to them in each response. An image
 * that a text links to is a string, and may differ from others only in its query.
 */
export const getPhotoKey = (image: FeedPicture | string): string =>
  typeof image === 'string' ? image : image.url.replace(/\?.*/s, '');

/** Formats the time of a post or comment for its card, in the phone's time zone. */
export function getTimeFromActivity(activity: ActivityOrReaction): string {
  const { time, created_at }: Fields = { ...activity, ...getData(activity) };
  const timestamp = time || created_at;
  if (!timestamp) return '';
  const date = dayjs.utc(timestamp).local();
  const now = dayjs();
  if (date.isSame(now, 'day')) return date.format(constants.TIMESTAMP_MOMENT_FORMAT);
  if (date.isSame(now.subtract(1, 'day'), 'day')) {
    return `${strings.labels.yesterday} ${date.format(constants.TIMESTAMP_MOMENT_YESTERDAY_FORMAT)}`;
  }
  if (date.isAfter(now.subtract(6, 'day'))) {
    return date.format(constants.TIMESTAMP_MOMENT_THIS_WEEK_FORMAT);
  }
  return date.format(
    date.isSame(now, 'year')
      ? constants.TIMESTAMP_MOMENT_WITH_MONTH_DAY_FORMAT
      : constants.TIMESTAMP_MOMENT_WITH_YEAR_FORMAT,
  );
}
