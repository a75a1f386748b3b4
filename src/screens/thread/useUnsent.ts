import { useEffect, useRef } from 'react';
import { answersOf, draftId } from '@/services/comments/draftId';
import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { ThreadComposer } from './createComposer';
import {
  emptyComposer,
  placeOf,
  unsentIn,
  withKept,
  type ComposerState,
  type ReplyTarget,
  type Unsent,
} from './state/composing';

/** Of what is answered only this is kept: the rest is there again with the thread. */
const keptReply = ({ member, comment, text }: ReplyTarget): ReplyTarget => ({
  member,
  comment: comment && { id: comment.id },
  text,
});

async function readUnsent(postId: string): Promise<ComposerState['others']> {
  const answers = await getDraftsUnder(answersOf(postId));
  const unsent = answers.flatMap(([, draft]): [string, Unsent][] => {
    const { text, mentionedUsers = [] } = draft;
    const reply = draft.about as ReplyTarget | undefined;
    return text && reply ? [[placeOf(reply), { text, mentionedUsers, reply }]] : [];
  });
  const comment = await getMessageFromAsyncStorage(postId);
  return {
    ...Object.fromEntries(unsent),
    ...(comment?.text && {
      '': { text: comment.text, mentionedUsers: comment.mentionedUsers ?? [], reply: null },
    }),
  };
}

/** Keeps what is unsent on the device: the comment, and answers under what they answer. */
export function useUnsent(
  postId: string,
  state: ComposerState,
  change: ThreadComposer['change'],
): void {
  const kept = useRef<ComposerState['others']>({});
  useEffect(() => {
    void readUnsent(postId).then((unsent) => {
      kept.current = { ...unsent, ...kept.current };
      change((now) => withKept(now, unsent));
    });
  }, [postId, change]);

  const { text, mentionedUsers, reply, others } = state;
  useEffect(() => {
    const unsent = unsentIn({ ...emptyComposer, text, mentionedUsers, reply, others });
    for (const place of new Set([...Object.keys(unsent), ...Object.keys(kept.current)])) {
      const written = unsent[place];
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
    kept.current = unsent;
  }, [postId, text, mentionedUsers, reply, others]);
}
