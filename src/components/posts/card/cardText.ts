import { constants } from '@/resources/constants';
import { flattened, isComment, type PostOrComment } from '@/services/members/authors';
import { cutAtBlank } from '../text/cutAtBlank';

const TEASER_LENGTH = constants.CHARACTER_COUNT_REPLY_TEASER;
const DOTS = 3;

/** The text of a post or comment, without the address of the picture that the card shows. */
export function cardText(record: PostOrComment, picture = '', isTeaser = false): string {
  const { object, data } = flattened(record);
  const written: unknown = (Array.isArray(object) ? object[0] : object) || data?.text;
  if (typeof written !== 'string') return '';
  const text = written.replace(picture, () => '').trim();
  const isLong = text.length > TEASER_LENGTH + DOTS;
  return isTeaser && isLong && isComment(record) ? cutAtBlank(text, TEASER_LENGTH) : text;
}
