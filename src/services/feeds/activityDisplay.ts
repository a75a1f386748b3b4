import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import LinkifyIt from 'linkify-it';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedActivity, FeedAttachments, FeedPicture, FeedReaction } from './types';

dayjs.extend(utc);

type Shown = Partial<FeedActivity> | Partial<FeedReaction>;

interface Fields {
  attachments?: FeedAttachments;
  object?: unknown;
  text?: unknown;
  time?: string;
  created_at?: string;
}

/** A comment keeps in `data` what a post has itself. */
const dataOf = (record: Shown): Fields =>
  'data' in record && isObject(record.data) ? record.data : {};

const links = new LinkifyIt();
/** Of an address without its host. */
const isPicture = /[./](gif|jpe?g|tiff|png)$/i;

function firstPictureIn(text: string): string | null {
  const pages = (links.match(text) ?? []).filter(({ url }) => /^https?:/i.test(url));
  const picture = pages.find(({ url }) =>
    isPicture.test(url.replace(/^https?:\/\/[^/?#]*/i, '').replace(/[?#].*$/s, '')),
  );
  return picture?.url ?? null;
}

/** The picture of a post or comment: the first one attached, else the first one its text links to. */
export function getImageFromActivity(activity?: Shown | null): FeedPicture | string | null {
  if (!activity) return null;
  try {
    const data = dataOf(activity);
    const { attachments, object }: Fields = { ...activity, ...data };
    const attached = attachments?.imagesWithData?.[0] ?? attachments?.images?.[0];
    if (attached) return attached;
    const text = object || data.text;
    return typeof text === 'string' ? firstPictureIn(text) : null;
  } catch {
    QVErrorTracker.notify(new Error('getImageFromActivity ERROR'), { activity: { ...activity } });
    return null;
  }
}

/** When it was written, as the cards show it: in the phone's own time. */
export function getTimeFromActivity(activity: Shown): string {
  const { time, created_at }: Fields = { ...activity, ...dataOf(activity) };
  const written = time || created_at;
  if (!written) return '';
  const then = dayjs.utc(written).local();
  const now = dayjs();
  if (then.isSame(now, 'day')) return then.format(constants.TIMESTAMP_MOMENT_FORMAT);
  if (then.isSame(now.subtract(1, 'day'), 'day')) {
    return `${strings.labels.yesterday} ${then.format(constants.TIMESTAMP_MOMENT_YESTERDAY_FORMAT)}`;
  }
  if (then.isAfter(now.subtract(6, 'day'))) {
    return then.format(constants.TIMESTAMP_MOMENT_THIS_WEEK_FORMAT);
  }
  return then.format(
    then.isSame(now, 'year')
      ? constants.TIMESTAMP_MOMENT_WITH_MONTH_DAY_FORMAT
      : constants.TIMESTAMP_MOMENT_WITH_YEAR_FORMAT,
  );
}
