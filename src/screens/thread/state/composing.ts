import { editText, insertMention, type MentionText } from '@/components/composer/mentionEditing';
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
}

/** What the composer of a thread holds. An edit lies over the unsent comment, which is there again afterwards. */
export interface ComposerState extends MentionText {
  photo: PickedPhoto | null;
  reply: ReplyTarget | null;
  edit: Editing | null;
  cursor: number;
}

export const emptyComposer: ComposerState = {
  text: '',
  mentionedUsers: [],
  photo: null,
  reply: null,
  edit: null,
  cursor: 0,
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

export const withText = (state: ComposerState, text: string): ComposerState =>
  change(state, (written) => editText(written, text));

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

export const afterSending = (state: ComposerState, { kind }: SentComment): ComposerState =>
  kind === 'edit' ? withoutEdit(state) : { ...emptyComposer, edit: state.edit };
