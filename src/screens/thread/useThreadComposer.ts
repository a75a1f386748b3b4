import { createRef, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import type { OutgoingComment, SentComment } from '@/services/comments/types';
import { useCommentSending } from '@/services/comments/useCommentSending';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  withEdit,
  withMention,
  withoutEdit,
  withText,
  type ComposerState,
  type ReplyTarget,
} from './state/composing';

interface Thread {
  postId: string;
  /** Begins with an answer to somebody. */
  reply: ReplyTarget | null;
  /** The service has it. */
  onSent: (sent: SentComment) => void;
}

type Change = (update: (state: ComposerState) => ComposerState) => void;

/** The screen has to stand still before the keyboard can come. */
const FOCUS_DELAY = 1000;

function createActions(change: Change) {
  const input = createRef<FieldHandle>();
  return {
    input,
    onChangeText: (text: string) => change((state) => withText(state, text)),
    onCursor: (cursor: number) => change((state) => ({ ...state, cursor })),
    setPhoto: (photo: PickedPhoto | null) => change((state) => ({ ...state, photo })),
    endReply: () => change((state) => ({ ...state, reply: null })),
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
      if (!author) return;
      const { id, data } = author;
      const comment = 'activity_id' in target ? target : null;
      const post = 'object' in target && typeof target.object === 'string' ? target.object : '';
      change((state) => ({
        ...state,
        edit: null,
        reply: { member: { id, data }, comment, text: text ?? post },
      }));
      input.current?.focus();
    }) satisfies FeedActivityCardProps['onPressReply'],
  };
}

/** Keeps an unsent comment on the device. Answers aren't kept: nobody would know later whom they were for. */
function useDraft(postId: string, state: ComposerState, change: Change) {
  const { text, mentionedUsers, reply, edit } = state;
  const kept = useRef('');
  const isAnswer = Boolean(reply);
  useEffect(() => {
    if (isAnswer) return;
    void getMessageFromAsyncStorage(postId).then((draft) => {
      if (!draft?.text) return;
      kept.current = draft.text;
      change((now) =>
        now.text
          ? now
          : {
              ...now,
              text: draft.text,
              mentionedUsers: draft.mentionedUsers ?? [],
              cursor: draft.text.length,
            },
      );
    });
  }, [postId, isAnswer, change]);

  const unsent = reply ? '' : text;
  useEffect(() => {
    if (edit || unsent === kept.current) return;
    kept.current = unsent;
    if (unsent) {
      saveMessageInAsyncStorage(postId, { text: unsent, mentionedUsers: [...mentionedUsers] });
    } else {
      void clearMessageFromAsyncStorage(postId);
    }
  }, [postId, unsent, mentionedUsers, edit]);
  return {
    /** Whatever was sent took the kept text with it. */
    forget: () => {
      kept.current = '';
    },
  };
}

/** What the member writes in the thread. */
export function useThreadComposer({ postId, reply, onSent }: Thread) {
  const [state, change] = useState<ComposerState>({ ...emptyComposer, reply });
  const [{ input, ...actions }] = useState(() => createActions(change));
  const { forget } = useDraft(postId, state, change);
  const { isSending, sendComment } = useCommentSending(postId, (sent) => {
    forget();
    Keyboard.dismiss();
    change((now) => afterSending(now, sent));
    onSent(sent);
  });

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
