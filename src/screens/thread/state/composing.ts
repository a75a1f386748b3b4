import { editText, insertMention, type MentionText } from '@/components/composer/mentionEditing';
import { isWrittenOver } from '@/lib/texts';
import type { SentComment } from '@/services/comments/types';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedMention, FeedReaction, FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';

/** Who is answered, and under which comment the answer belongs. Of that one only the id may be known. */
export interface ReplyTarget {
  member: Pick<FeedUser, 'id' | 'data'>;
  comment: (Pick<FeedReaction, 'id'> & Partial<FeedReaction>) | null;
  /** What they wrote. */
  text: string;
}

interface Editing extends MentionText {
  activityId: string;
  activityLevel: 0 | 1 | 2;
  /** What it said before. */
  former: string;
  /** It was begun before the app was started, or the page loaded again. */
  isKept?: boolean;
}

/** An unsent comment, or an unsent answer to somebody. */
export interface Unsent extends MentionText {
  reply: ReplyTarget | null;
}

/** What the composer of a thread holds. An edit lies over the unsent comment, which is there again afterwards. */
export interface ComposerState extends Unsent {
  photo: PickedPhoto | null;
  edit: Editing | null;
  cursor: number;
  /** Written under something else in this thread, each under its `placeOf`. */
  others: Readonly<Record<string, Unsent>>;
}

export const emptyComposer: ComposerState = {
  text: '',
  mentionedUsers: [],
  photo: null,
  reply: null,
  edit: null,
  cursor: 0,
  others: {},
};

const change = (
  state: ComposerState,
  update: (written: MentionText) => MentionText & { cursor: number },
): ComposerState => {
  const { text, mentionedUsers, cursor } = update(state.edit ?? state);
  const written = { text, mentionedUsers };
  return state.edit
    ? { ...state, cursor, edit: { ...state.edit, ...written } }
    : { ...state, cursor, ...written };
};

/**
 * Whoever begins with writing something else over a kept edit may have forgotten it. That is a comment, and what they edited
 * stays. Whoever changes it first knows that it is an edit.
 */
export function withText(state: ComposerState, text: string): ComposerState {
  const { edit } = state;
  const isForgotten = edit?.isKept && !state.text && isWrittenOver(edit.text, text);
  const going = isForgotten || !edit ? null : { ...edit, isKept: false };
  return change({ ...state, edit: going }, (written) => editText(written, text));
}

/** Puts the member's name where the cursor is. It isn't glued to what stands there. */
export const withMention = (state: ComposerState, member: FeedMention): ComposerState =>
  change(state, (written) => {
    const at = Math.min(state.cursor, written.text.length);
    const isLetter = (place: number) => /\S/.test(written.text.charAt(place));
    return insertMention(written, member, at, isLetter(at - 1), isLetter(at));
  });

const levelOf = ({ activity_id, level, parent }: FlatRecord): 0 | 1 | 2 => {
  if (activity_id === undefined) return 0;
  return parent || level === 2 ? 2 : 1;
};

/** Begins to edit a post, comment or reply. */
export function withEdit(state: ComposerState, item: FlatRecord): ComposerState {
  const text = typeof item.object === 'string' ? item.object : '';
  const edit = {
    text,
    former: text,
    mentionedUsers: item.mentionedUsers ?? [],
    activityId: item.id,
    activityLevel: levelOf(item),
  };
  return { ...state, edit, cursor: text.length };
}

export const withoutEdit = (state: ComposerState): ComposerState => ({
  ...state,
  edit: null,
  cursor: state.text.length,
});

/** What a text answers: a comment, or the post's author. Empty for a comment of its own. */
export const placeOf = (reply: Pick<ReplyTarget, 'comment' | 'member'> | null): string =>
  reply ? (reply.comment?.id ?? reply.member.id) : '';

const without = (others: ComposerState['others'], place: string) =>
  Object.fromEntries(Object.entries(others).filter(([other]) => other !== place));

/** All unsent texts of the thread. */
export const unsentIn = ({ text, mentionedUsers, reply, others }: ComposerState) =>
  text ? { ...others, [placeOf(reply)]: { text, mentionedUsers, reply } } : others;

const withUnsent = (state: ComposerState, place: string): ComposerState => {
  const unsent = state.others[place];
  return unsent
    ? { ...state, ...unsent, others: without(state.others, place), cursor: unsent.text.length }
    : state;
};

/** Turns to somebody, or back to a comment of its own. What was begun there goes on; else the text comes along. */
export function withReply(state: ComposerState, reply: ReplyTarget | null): ComposerState {
  const place = placeOf(reply);
  if (place === placeOf(state.reply) || !state.others[place]) return { ...state, reply };
  return { ...withUnsent({ ...state, others: unsentIn(state) }, place), reply };
}

/** What was kept when the member left. Without a comment of their own they are back at their last answer. */
export function withKept(state: ComposerState, kept: ComposerState['others']): ComposerState {
  const place = placeOf(state.reply);
  const others = { ...kept, ...state.others };
  if (state.text) return { ...state, others: without(others, place) };
  const last = place || others[''] ? place : (Object.keys(others).at(-1) ?? '');
  return withUnsent({ ...state, others }, last);
}

/** Without what was written there: the service has it. What was written elsewhere in the thread stays. */
export const withoutWritten = (state: ComposerState, place: string): ComposerState =>
  place === placeOf(state.reply)
    ? withUnsent({ ...emptyComposer, others: state.others, edit: state.edit }, '')
    : { ...state, photo: null, others: without(state.others, place) };

export const afterSending = (state: ComposerState, { kind }: SentComment): ComposerState =>
  kind === 'edit' ? withoutEdit(state) : withoutWritten(state, placeOf(state.reply));
