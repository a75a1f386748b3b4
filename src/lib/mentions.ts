import { escapeRegExp } from './texts';

/** A mentioned member, as posts and comments (`id`, `data`) or chat messages keep it. */
export type Mention = {
  id?: string;
  data?: { name?: string };
  userId?: string;
  nickname?: string;
};

/** "@" and a name, exactly as the text spells it, and the member it opens. */
type MentionRun<Member extends Mention = Mention> = {
  id: string;
  text: string;
  member: Member;
};

type Options = {
  /** Where the cursor stands, to learn which mention holds it. */
  cursorPosition?: number;
  /** Members whose mentions stay plain text. */
  excludedIds?: readonly string[];
};

const mentionId = (member: Mention) => member.id ?? member.userId ?? '';
const mentionName = (member: Mention) => member.data?.name ?? member.nickname ?? '';

/** Cuts a text into plain texts and mentions, in their order. */
export function highlightMentionsInText<Member extends Mention>(
  text: string,
  mentions: readonly Member[] = [],
  { cursorPosition, excludedIds = [] }: Options = {},
) {
  const runs: (string | MentionRun<Member>)[] = [];
  let selectedMentionIndex: number | null = null;
  let selectedMentionRange: [start: number, end: number] = [0, 0];
  let mentionCount = 0;
  let last = 0;

  const isExcluded = (member: Member) => excludedIds.includes(mentionId(member));
  // Excluded members are looked for too: "@Anna" must not open Ann because Anna is blocked.
  const members = mentions
    .filter(mentionName)
    .sort((a, b) => Number(isExcluded(a)) - Number(isExcluded(b)));
  const names = members.map(mentionName).sort((a, b) => b.length - a.length);
  const pattern = new RegExp(`@(${names.map(escapeRegExp).join('|')})`, 'gi');

  for (const match of names.length > 0 ? text.matchAll(pattern) : []) {
    const [written, name = ''] = match;
    const member =
      members.find((one) => mentionName(one) === name) ??
      members.find((one) => mentionName(one).toUpperCase() === name.toUpperCase());
    if (!member || isExcluded(member)) continue;

    const start = match.index;
    const end = start + written.length;
    if (start > last) runs.push(text.slice(last, start));
    runs.push({ id: `${written}-${start}`, text: written, member });
    if (cursorPosition !== undefined && start < cursorPosition && cursorPosition <= end) {
      selectedMentionIndex = mentionCount;
      selectedMentionRange = [start, end];
    }
    mentionCount += 1;
    last = end;
  }
  if (last < text.length) runs.push(text.slice(last));

  return { text: runs, selectedMentionIndex, selectedMentionRange };
}
