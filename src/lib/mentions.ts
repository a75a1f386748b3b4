import { escapeRegExp } from './texts';

/** A mentioned member, as stored in posts and comments (`id`, `data`) or in chat messages (`userId`, `nickname`). */
export type Mention = {
  id?: string;
  data?: { name?: string };
  userId?: string;
  nickname?: string;
};

/** "@" and a name, exactly as written in the text, and the member it links to. */
type MentionRun<Member extends Mention = Mention> = {
  id: string;
  text: string;
  member: Member;
};

type Options = {
  /** Cursor position in the text, to find the mention that contains it. */
  cursorPosition?: number;
  /** Members whose mentions aren't linked. */
  excludedIds?: readonly string[];
};

const mentionId = (member: Mention) => member.id ?? member.userId ?? '';
const mentionName = (member: Mention) => member.data?.name ?? member.nickname ?? '';

/**
 * Splits a text at its mentions, so that they can be highlighted. The result's `text` is a list of plain strings and mentions.
 * `selectedMentionIndex` counts only the mentions, and is null unless the cursor is inside one.
 */
export function highlightMentionsInText<Member extends Mention>(
  text: string,
  mentions: readonly Member[] = [],
  { cursorPosition, excludedIds = [] }: Options = {},
) {
  const runs: (string | MentionRun<Member>)[] = [];
  let selectedMentionIndex: number | null = null;
  let selectedMentionRange: [start: number, end: number] = [0, 0];
  let mentionCount = 0;
  let lastEnd = 0;

  const isExcluded = (member: Member) => excludedIds.includes(mentionId(member));
  // Excluded members must match too: if Anna is excluded, "@Anna" must not link to Ann. But they come last, so that another
  // member with the same name still gets the link.
  const members = mentions
    .filter(mentionName)
    .sort((a, b) => Number(isExcluded(a)) - Number(isExcluded(b)));
  const names = members.map(mentionName).sort((a, b) => b.length - a.length);
  const pattern = new RegExp(`@(${names.map(escapeRegExp).join('|')})`, 'gi');

  for (const match of names.length > 0 ? text.matchAll(pattern) : []) {
    const [mentionText, name = ''] = match;
    const member =
      members.find((candidate) => mentionName(candidate) === name) ??
      members.find((candidate) => mentionName(candidate).toUpperCase() === name.toUpperCase());
    if (!member || isExcluded(member)) continue;

    const start = match.index;
    const end = start + mentionText.length;
    if (start > lastEnd) runs.push(text.slice(lastEnd, start));
    runs.push({ id: `${mentionText}-${start}`, text: mentionText, member });
    if (cursorPosition !== undefined && start < cursorPosition && cursorPosition <= end) {
      selectedMentionIndex = mentionCount;
      selectedMentionRange = [start, end];
    }
    mentionCount += 1;
    lastEnd = end;
  }
  if (lastEnd < text.length) runs.push(text.slice(lastEnd));

  return { text: runs, selectedMentionIndex, selectedMentionRange };
}
