import { highlightMentionsInText } from '@/lib/mentions';
import type { FeedMention } from '@/services/feeds/types';

/** A plain text and the members mentioned in it, one entry for each mention. */
export interface MentionText {
  text: string;
  mentionedUsers: readonly FeedMention[];
}

/** What an edit makes of a text, and where the cursor then belongs. */
type Edited = MentionText & { cursor: number };

interface Change {
  start: number;
  /** In the former text. */
  end: number;
  inserted: string;
}

type Range = readonly [start: number, end: number];

const nameOf = ({ data }: FeedMention) => data?.name ?? '';

const splitsCharacter = (text: string, at: number) =>
  /^[\uD800-\uDBFF][\uDC00-\uDFFF]$/.test(text.slice(at - 1, at + 1));

/** The mentions as they stand in the text. */
function mentionsIn({ text, mentionedUsers }: MentionText) {
  let at = 0;
  return highlightMentionsInText(text, mentionedUsers).text.flatMap((run) => {
    const start = at;
    at += typeof run === 'string' ? run.length : run.text.length;
    const range: Range = [start, at];
    return typeof run === 'string' ? [] : [{ member: run.member, range }];
  });
}

const touches = ({ start, end }: Change, [first, last]: Range) =>
  start === end ? first < start && start < last : start < last && first < end;

/**
 * What was typed or deleted. Of "Hello" without an "l" nobody knows which one went: then it is the one that leaves the
 * mentions alone.
 */
function changeBetween(old: string, text: string, mentions: readonly Range[]): Change {
  const shorter = Math.min(old.length, text.length);
  let start = 0;
  while (start < shorter && old[start] === text[start]) start += 1;
  let after = 0;
  while (after < shorter - start && old.at(-1 - after) === text.at(-1 - after)) after += 1;

  const reading = (shift: number): Change => ({
    start: start - shift,
    end: old.length - after - shift,
    inserted: text.slice(start - shift, text.length - after - shift),
  });
  const readings = [reading(0)];
  const length = Math.abs(old.length - text.length);
  if (length > 0 && start + after === shorter) {
    const longer = old.length > text.length ? old : text;
    for (let shift = 1; shift <= start; shift += 1) {
      if (longer[start - shift] !== longer[start - shift + length]) break;
      readings.push(reading(shift));
    }
  }
  const whole = readings.filter((change) => !splitsCharacter(old, change.start));
  const isHarmless = (change: Change) => !mentions.some((range) => touches(change, range));
  return whole.find(isHarmless) ?? whole[0] ?? reading(0);
}

/** Each mention that the text still holds keeps one entry. */
function mentionedIn(text: string, mentionedUsers: readonly FeedMention[]) {
  const found = mentionsIn({ text, mentionedUsers }).map(({ member }) => nameOf(member));
  return mentionedUsers.filter((member) => {
    const place = found.indexOf(nameOf(member));
    if (place >= 0) found.splice(place, 1);
    return place >= 0;
  });
}

/**
 * Keeps the mentions in step with what the member types. One that is deleted into goes as a whole; one that is typed into
 * becomes plain text.
 */
export function editText(before: MentionText, newText: string): Edited {
  const { text: old, mentionedUsers } = before;
  const ranges = mentionsIn(before).map(({ range }) => range);
  const change = changeBetween(old, newText, ranges);
  const hit = change.inserted ? [] : ranges.filter((range) => touches(change, range));
  const start = Math.min(change.start, ...hit.map(([first]) => first));
  const end = Math.max(change.end, ...hit.map(([, last]) => last));
  const text = hit.length > 0 ? old.slice(0, start) + old.slice(end) : newText;
  return {
    text,
    mentionedUsers: mentionedIn(text, mentionedUsers),
    cursor: start + change.inserted.length,
  };
}

/** Puts "@" and the member's name into the text. */
export function insertMention(
  { text, mentionedUsers }: MentionText,
  member: FeedMention,
  position: number,
  blankBefore = false,
  blankAfter = false,
): Edited {
  const label = `${blankBefore ? ' ' : ''}@${nameOf(member)}${blankAfter ? ' ' : ''}`;
  return {
    text: text.slice(0, position) + label + text.slice(position),
    mentionedUsers: [...mentionedUsers, member],
    cursor: position + label.length,
  };
}
