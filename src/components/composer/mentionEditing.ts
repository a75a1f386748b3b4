import { highlightMentionsInText } from '@/lib/mentions';
import type { FeedMention } from '@/services/feeds/types';

/** A plain text and the members that it mentions, with one entry per mention. */
export interface MentionText {
  text: string;
  mentionedUsers: readonly FeedMention[];
}

/** An edited text, and the new cursor position. */
type EditedText = MentionText & { cursor: number };

interface Change {
  start: number;
  /** End of the replaced part in the old text. */
  end: number;
  inserted: string;
}

type Range = readonly [start: number, end: number];

const getName = ({ data }: FeedMention) => data?.name ?? '';

/** Whether the index is in the middle of a character with two code units, such as an emoji. */
const splitsCharacter = (text: string, index: number) =>
  /^[\uD800-\uDBFF][\uDC00-\uDFFF]$/.test(text.slice(index - 1, index + 1));

/** Returns the mentions in the text, with their start and end. */
function findMentions({ text, mentionedUsers }: MentionText) {
  let end = 0;
  return highlightMentionsInText(text, mentionedUsers).text.flatMap((run) => {
    const start = end;
    end += typeof run === 'string' ? run.length : run.text.length;
    const range: Range = [start, end];
    return typeof run === 'string' ? [] : [{ member: run.member, range }];
  });
}

/** Whether a change affects a mention. Typing directly before or after the mention doesn't. */
const changesMention = ({ start, end }: Change, [mentionStart, mentionEnd]: Range) =>
  start === end
    ? mentionStart < start && start < mentionEnd
    : start < mentionEnd && mentionStart < end;

/**
 * Finds out what was typed or deleted. This can be ambiguous: if an "l" of "Hello" was deleted, it may have been either
 * one. Then returns a change that doesn't affect a mention, if possible.
 */
function findChange(oldText: string, newText: string, mentions: readonly Range[]): Change {
  const shorterLength = Math.min(oldText.length, newText.length);
  let start = 0;
  while (start < shorterLength && oldText[start] === newText[start]) start += 1;
  let commonSuffixLength = 0;
  while (
    commonSuffixLength < shorterLength - start &&
    oldText.at(-1 - commonSuffixLength) === newText.at(-1 - commonSuffixLength)
  )
    commonSuffixLength += 1;

  /** Returns the change as if it had started `shift` characters earlier. */
  const createChange = (shift: number): Change => ({
    start: start - shift,
    end: oldText.length - commonSuffixLength - shift,
    inserted: newText.slice(start - shift, newText.length - commonSuffixLength - shift),
  });
  const candidates = [createChange(0)];
  const changedLength = Math.abs(oldText.length - newText.length);
  // Insertions and deletions can be ambiguous, replacements can't.
  if (changedLength > 0 && start + commonSuffixLength === shorterLength) {
    const longer = oldText.length > newText.length ? oldText : newText;
    // If the same characters repeat before the change, it may have started there as well.
    for (let shift = 1; shift <= start; shift += 1) {
      if (longer[start - shift] !== longer[start - shift + changedLength]) break;
      candidates.push(createChange(shift));
    }
  }
  const validCandidates = candidates.filter((change) => !splitsCharacter(oldText, change.start));
  const keepsMentions = (change: Change) =>
    !mentions.some((range) => changesMention(change, range));
  return validCandidates.find(keepsMentions) ?? validCandidates[0] ?? createChange(0);
}

/** Returns the entries of the mentions that are still in the text. */
function getRemainingMentions(text: string, mentionedUsers: readonly FeedMention[]) {
  const namesInText = findMentions({ text, mentionedUsers }).map(({ member }) => getName(member));
  return mentionedUsers.filter((member) => {
    const index = namesInText.indexOf(getName(member));
    if (index >= 0) namesInText.splice(index, 1);
    return index >= 0;
  });
}

/**
 * Updates the mentions after the member has edited the text. If part of a mention was deleted, the rest of it is removed as
 * well. If something was typed inside a mention, the mention becomes plain text.
 */
export function editText(before: MentionText, newText: string): EditedText {
  const { text: oldText, mentionedUsers } = before;
  const ranges = findMentions(before).map(({ range }) => range);
  const change = findChange(oldText, newText, ranges);
  const damagedRanges = change.inserted
    ? []
    : ranges.filter((range) => changesMention(change, range));
  const start = Math.min(change.start, ...damagedRanges.map(([rangeStart]) => rangeStart));
  const end = Math.max(change.end, ...damagedRanges.map(([, rangeEnd]) => rangeEnd));
  const text = damagedRanges.length > 0 ? oldText.slice(0, start) + oldText.slice(end) : newText;
  return {
    text,
    mentionedUsers: getRemainingMentions(text, mentionedUsers),
    cursor: start + change.inserted.length,
  };
}

/** Inserts "@" and the member's name. */
export function insertMention(
  { text, mentionedUsers }: MentionText,
  member: FeedMention,
  index: number,
  spaceBefore = false,
  spaceAfter = false,
): EditedText {
  const label = `${spaceBefore ? ' ' : ''}@${getName(member)}${spaceAfter ? ' ' : ''}`;
  return {
    text: text.slice(0, index) + label + text.slice(index),
    mentionedUsers: [...mentionedUsers, member],
    cursor: index + label.length,
  };
}
