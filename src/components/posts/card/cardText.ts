import { constants } from '@/resources/constants';
import { flattenRecord, isComment, type PostOrComment } from '@/services/members/authors';
import { truncateAtSpace } from '../text/truncateAtSpace';

const TEASER_LENGTH = constants.CHARACTER_COUNT_REPLY_TEASER;
const ELLIPSIS_LENGTH = 3;

/** Returns the text of a post or comment, without the URL of the image that the card shows. Shortens teasers of comments. */
export function cardText(record: PostOrComment, imageUrl = '', isTeaser = false): string {
  const { object, data } = flattenRecord(record);
  const rawText: unknown = (Array.isArray(object) ? object[0] : object) || data?.text;
  if (typeof rawText !== 'string') return '';
  const text = rawText.replace(imageUrl, () => '').trim();
  const isLong = text.length > TEASER_LENGTH + ELLIPSIS_LENGTH;
  return isTeaser && isLong && isComment(record) ? truncateAtSpace(text, TEASER_LENGTH) : text;
}
