/*
 * Holds what the member is writing in a thread: the text, mentions, photo, and the comment being
 * answered or edited. The handlers pass update functions to one state setter, and the functions in
 * `state/composing` compute the next state. Two effects keep unsent texts on the device, one
 * reading them at the start and the other saving each change. Sending takes the current state,
 * which is only reset after the comment was sent.
 */
import { createRef, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { answersOf, draftId } from '@/services/comments/draftId';
import type { OutgoingComment, SentComment } from '@/services/comments/types';
import { useCommentSending } from '@/services/comments/useCommentSending';
import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  placeOf,
  unsentIn,
  withEdit,
  withKept,
  withMention,
  withoutEdit,
  withReply,
  withText,
  type ComposerState,
  type ReplyTarget,
  type Unsent,
} from './state/composing';

interface Thread {
  postId: string;
  /** Begins with an answer to somebody. */
  reply: ReplyTarget | null;
  /** The service has it. */
  onSent: (sent: SentComment) => void;
}

/**
 * Takes an update function and not a state, so that handlers created once still work on the latest
 * state.
 */
type Change = (update: (state: ComposerState) => ComposerState) => void;

/** The screen has to stand still before the keyboard can come. */
const FOCUS_DELAY = 1000;

/**
 * Called once per composer. The handlers depend only on `change` and the ref created here, so they
 * keep their identity across renders.
 */
function createActions(change: Change) {
  const input = createRef<FieldHandle>();
  return {
    input,
    onChangeText: (text: string) => change((state) => withText(state, text)),
    onCursor: (cursor: number) => change((state) => ({ ...state, cursor })),
    setPhoto: (photo: PickedPhoto | null) => change((state) => ({ ...state, photo })),
    endReply: () => change((state) => withReply(state, null)),
    endEdit: () => change(withoutEdit),
    /** Puts the member's name into the text. */
    mention({ id, data }: FeedUser) {
      change((state) => withMention(state, { id, data }));
      input.current?.focus();
    },
    edit(item: FlatRecord) {
      change((state) => withEdit(state, item));
      input.current?.focus();
    },
    /** To the post, to a comment, or to a reply, which belongs under the same comment. */
    reply: ((author, target, text) => {
      // Without an author there is nobody to answer, so the press is ignored.
      if (!author) return;
      const { id, data } = author;
      // Only reactions have `activity_id`. For the post itself `comment` is null, and its `object`
      // is the quoted text if none was passed: a post with the object "Hi" gives "Hi", and one
      // whose object isn't a string gives "".
      const comment = 'activity_id' in target ? target : null;
      const post = 'object' in target && typeof target.object === 'string' ? target.object : '';
      const answered = { member: { id, data }, comment, text: text ?? post };
      // Ends an edit in the same update, so the composer is never answering and editing at once
      // here.
      change((state) => withReply({ ...state, edit: null }, answered));
      input.current?.focus();
    }) satisfies FeedActivityCardProps['onPressReply'],
  };
}

/** Of what is answered only this is kept: the rest is there again with the thread. */
const keptReply = ({ member, comment, text }: ReplyTarget): ReplyTarget => ({
  member,
  comment: comment && { id: comment.id },
  text,
});

/**
 * Returns the drafts by the place they belong to. The comment on the post has the place "", and
 * answers get theirs from `placeOf`. Drafts without a text, or answers that don't say what they
 * answer, are left out.
 */
async function readUnsent(postId: string): Promise<ComposerState['others']> {
  const answers = await getDraftsUnder(answersOf(postId));
  const unsent = answers.flatMap(([, draft]): [string, Unsent][] => {
    const { text, mentionedUsers = [] } = draft;
    const reply = draft.about as ReplyTarget | undefined;
    return text && reply ? [[placeOf(reply), { text, mentionedUsers, reply }]] : [];
  });
  const comment = await getMessageFromAsyncStorage(postId);
  // Spreading undefined or "" adds nothing, so without a saved comment there is no entry for "".
  return {
    ...Object.fromEntries(unsent),
    ...(comment?.text && {
      '': { text: comment.text, mentionedUsers: comment.mentionedUsers ?? [], reply: null },
    }),
  };
}

/** Keeps what is unsent on the device: the comment, and answers under what they answer. */
function useDrafts(postId: string, state: ComposerState, change: Change): void {
  // What the device is known to hold, by place. The saving effect compares against it to find what
  // to write or clear.
  const kept = useRef<ComposerState['others']>({});
  useEffect(() => {
    void readUnsent(postId).then((unsent) => {
      // Reading takes a while, so anything saved meanwhile wins over what was read. This is set
      // before the state changes, so that the drafts just read aren't written back.
      kept.current = { ...unsent, ...kept.current };
      change((now) => withKept(now, unsent));
    });
  }, [postId, change]);

  const { text, mentionedUsers, reply, others } = state;
  useEffect(() => {
    // Photo and edit are left at their empty values, so neither is part of a draft.
    const unsent = unsentIn({ ...emptyComposer, text, mentionedUsers, reply, others });
    // Includes the places kept before, as a text that was emptied or sent is missing from `unsent`
    // and its draft has to be cleared.
    for (const place of new Set([...Object.keys(unsent), ...Object.keys(kept.current)])) {
      const written = unsent[place];
      // Has to give the ids that `readUnsent` reads from, which for the place "" is the id of the
      // post.
      const id = draftId(postId, place);
      if (written?.text === kept.current[place]?.text) continue;
      if (!written) {
        void clearMessageFromAsyncStorage(id);
        continue;
      }
      saveMessageInAsyncStorage(id, {
        text: written.text,
        mentionedUsers: [...written.mentionedUsers],
        ...(written.reply && { about: keptReply(written.reply) }),
      });
    }
    // Set only after the loop, which still needs the previous texts.
    kept.current = unsent;
  }, [postId, text, mentionedUsers, reply, others]);
}

/** What the member writes in the thread. */
export function useThreadComposer({ postId, reply, onSent }: Thread) {
  // `reply` only counts on the first render. Later answers come through the `reply` action.
  const [state, change] = useState<ComposerState>({ ...emptyComposer, reply });
  const [{ input, ...actions }] = useState(() => createActions(change));
  useDrafts(postId, state, change);
  const { isSending, sendComment } = useCommentSending(postId, (sent) => {
    Keyboard.dismiss();
    // Works on the state at this moment, as the member may have gone on typing during the request.
    change((now) => afterSending(now, sent));
    onSent(sent);
  });

  // A boolean, so that a new but equal `reply` object doesn't start the timer again.
  const isAnswer = Boolean(reply);
  useEffect(() => {
    if (!isAnswer) return undefined;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, [isAnswer, input]);

  return {
    ...actions,
    input,
    state,
    isSending,
    send(thread: Pick<OutgoingComment, 'activity' | 'feedId' | 'feedName'>) {
      const { text, mentionedUsers, photo, reply: answered, edit } = state;
      // For an edit, its own fields are sent, replacing those of the same name in `thread`. The
      // text, photo and answered comment of the state are only used for a new comment.
      sendComment(
        edit
          ? { ...thread, ...edit, editing: edit }
          : {
              ...thread,
              text,
              mentionedUsers,
              photo,
              replyTo: answered?.member,
              replyToActivity: answered?.comment,
            },
      );
    },
  };
}

export type ThreadComposer = ReturnType<typeof useThreadComposer>;
