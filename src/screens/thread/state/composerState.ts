import { editText, insertMention, type MentionText } from '@/components/composer/mentionEditing';
import { isTextReplaced } from '@/lib/texts';
import { getCommentTargetId } from '@/services/comments/draftId';
import type { OutgoingComment } from '@/services/comments/types';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedMention, FeedReaction, FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';

/**
 * The member who gets the reply, and the comment that the reply belongs to. `comment` is null for a reply to the post itself. For a
 * reply to a comment, it may contain nothing but the id.
 */
export interface ReplyTarget {
  member: Pick<FeedUser, 'id' | 'data'>;
  comment: (Pick<FeedReaction, 'id'> & Partial<FeedReaction>) | null;
  /** Text of the post or comment that gets the reply. */
  text: string;
}

interface Editing extends MentionText {
  activityId: string;
  /** 0 for a post, 1 for a comment, 2 for a reply to a comment. */
  activityLevel: 0 | 1 | 2;
  /** The text before the edit. */
  former: string;
  /** Whether the edit was restored after a restart of the app or a reload of the page, and hasn't been changed since. */
  isKept?: boolean;
}

/** An unsent comment or reply. */
export interface CommentDraft extends MentionText {
  reply: ReplyTarget | null;
}

/** State of a thread's composer. While there is an edit, it is shown instead of the unsent comment. */
export interface ComposerState extends CommentDraft {
  photo: PickedPhoto | null;
  edit: Editing | null;
  cursor: number;
  /**
   * The cursor after the last change. `cursor` may contain an older position: together with a change, Android reports where the cursor
   * was before the app replaced the text.
   */
  cursorAfterChange?: number;
  /** Unsent texts for other targets in this thread, by `getTargetId`. */
  otherDrafts: Readonly<Record<string, CommentDraft>>;
}

export const emptyComposer: ComposerState = {
  text: '',
  mentionedUsers: [],
  photo: null,
  reply: null,
  edit: null,
  cursor: 0,
  otherDrafts: {},
};

const updateText = (
  state: ComposerState,
  update: (content: MentionText) => MentionText & { cursor: number },
): ComposerState => {
  const { text, mentionedUsers, cursor } = update(state.edit ?? state);
  const content = { text, mentionedUsers };
  return state.edit
    ? { ...state, cursor, edit: { ...state.edit, ...content } }
    : { ...state, cursor, ...content };
};

/**
 * Changes the text in the composer. If the first change replaces almost all of a restored edit, the member has probably
 * forgotten that it is an edit. Then the edit is cancelled, and the new text becomes a comment, unless there is already an
 * unsent one.
 */
export function withText(state: ComposerState, text: string): ComposerState {
  const { edit } = state;
  const isForgotten = edit?.isKept && !state.text && isTextReplaced(edit.text, text);
  const nextEdit = isForgotten || !edit ? null : { ...edit, isKept: false };
  return updateText({ ...state, edit: nextEdit }, (current) => editText(current, text));
}

/** Inserts a mention at the cursor, separated by spaces from the text around it. */
export const withMention = (state: ComposerState, member: FeedMention): ComposerState =>
  updateText(state, (current) => {
    const at = Math.min(state.cursor, current.text.length);
    const hasTextAt = (index: number) => /\S/.test(current.text.charAt(index));
    return insertMention(current, member, at, hasTextAt(at - 1), hasTextAt(at));
  });

const getLevel = ({ activity_id, level, parent }: FlatRecord): 0 | 1 | 2 => {
  if (activity_id === undefined) return 0;
  return parent || level === 2 ? 2 : 1;
};

/** Starts to edit a post, comment or reply. */
export function withEdit(state: ComposerState, item: FlatRecord): ComposerState {
  const text = typeof item.object === 'string' ? item.object : '';
  const edit = {
    text,
    former: text,
    mentionedUsers: item.mentionedUsers ?? [],
    activityId: item.id,
    activityLevel: getLevel(item),
  };
  return { ...state, edit, cursor: text.length };
}

export const withoutEdit = (state: ComposerState): ComposerState => ({
  ...state,
  edit: null,
  cursor: state.text.length,
});

/** Returns the id of what a text replies to: the comment, or else the post's author. Empty for a comment on the post. */
export const getTargetId = (reply: Pick<ReplyTarget, 'comment' | 'member'> | null): string =>
  reply ? (reply.comment?.id ?? reply.member.id) : '';

const withoutDraft = (others: ComposerState['otherDrafts'], targetId: string) =>
  Object.fromEntries(Object.entries(others).filter(([id]) => id !== targetId));

/** Returns all unsent texts of the thread, by `getTargetId`. */
export const getDrafts = ({ text, mentionedUsers, reply, otherDrafts }: ComposerState) =>
  text ? { ...otherDrafts, [getTargetId(reply)]: { text, mentionedUsers, reply } } : otherDrafts;

/** Moves the target's draft into the composer. Changes nothing if there is none. */
const openDraft = (state: ComposerState, targetId: string): ComposerState => {
  const draft = state.otherDrafts[targetId];
  return draft
    ? {
        ...state,
        ...draft,
        otherDrafts: withoutDraft(state.otherDrafts, targetId),
        cursor: draft.text.length,
      }
    : state;
};

/** Switches to a reply, or to a comment on the post. Shows the target's draft if there is one, and keeps the text otherwise. */
export function withReplyTarget(state: ComposerState, reply: ReplyTarget | null): ComposerState {
  const targetId = getTargetId(reply);
  if (targetId === getTargetId(state.reply) || !state.otherDrafts[targetId])
    return { ...state, reply };
  return { ...openDraft({ ...state, otherDrafts: getDrafts(state) }, targetId), reply };
}

/**
 * Adds drafts from the device. If the member hasn't typed yet, shows the draft for the current target. If that is the post, and
 * there is no comment draft, shows the last reply draft instead.
 */
export function withSavedDrafts(
  state: ComposerState,
  savedDrafts: ComposerState['otherDrafts'],
): ComposerState {
  const targetId = getTargetId(state.reply);
  const others = { ...savedDrafts, ...state.otherDrafts };
  if (state.text) return { ...state, otherDrafts: withoutDraft(others, targetId) };
  const targetToShow = targetId || others[''] ? targetId : (Object.keys(others).at(-1) ?? '');
  return openDraft({ ...state, otherDrafts: others }, targetToShow);
}

/**
 * Removes a text that the service has stored. Drafts for other targets in the thread stay. If the removed text was in the composer,
 * the draft of the comment on the post takes its place.
 */
export const withoutSent = (state: ComposerState, targetId: string): ComposerState =>
  targetId === getTargetId(state.reply)
    ? openDraft({ ...emptyComposer, otherDrafts: state.otherDrafts, edit: state.edit }, '')
    : { ...state, photo: null, otherDrafts: withoutDraft(state.otherDrafts, targetId) };

/** Removes a sent comment or edit. The member may have opened another text since: that one stays. */
export function afterSending(state: ComposerState, comment: OutgoingComment): ComposerState {
  const { editing, text } = comment;
  if (editing) return state.edit?.activityId === editing.activityId ? withoutEdit(state) : state;
  const targetId = getCommentTargetId(comment);
  // Tapping "Reply" before the response arrived has turned the sent text into a reply: see `withReplyTarget`. Only its end is
  // compared, because `withReplyMention` may have put a mention in front of it.
  const hasMoved = !getDrafts(state)[targetId] && state.text && text.endsWith(state.text.trim());
  return withoutSent(state, hasMoved ? getTargetId(state.reply) : targetId);
}
