import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { dropWritten } from '@/services/comments/attempts';
import { answersOf, draftId, editIn } from '@/services/comments/draftId';
import { isUnderWay } from '@/services/comments/sendComment';
import { dropPhoto, getKeptPhoto, keepPhoto } from '@/services/drafts/keptPhotos';
import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import { flattened, type PostOrComment } from '@/services/members/authors';
import { currentRecord, onPostsChanged } from '@/services/posts/posts';
import { onSessionEnd } from '@/services/session/logOut';
import type { ThreadComposer } from './createComposer';
import {
  emptyComposer,
  placeOf,
  unsentIn,
  withKept,
  withoutEdit,
  withoutWritten,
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

/** The photo of what is unsent: one for the thread, as in its composer. */
function useKeptPhoto(postId: string, photo: PickedPhoto | null): void {
  const kept = useRef<PickedPhoto | null>(null);
  useEffect(() => {
    if (photo) keepPhoto(postId, photo);
    else if (kept.current) dropPhoto(postId);
    kept.current = photo;
  }, [postId, photo]);
}

/** The service has it, though nobody here heard of that. */
function isSaved(edit: ComposerState['edit']): boolean {
  const text = edit?.text.trim();
  if (!edit || text === edit.former.trim()) return false;
  return flattened(currentRecord({ id: edit.activityId } as PostOrComment)).object === text;
}

/** Where an edit was written since the app started. Its writer knows that it is one. */
const begunHere = new Set<string>();
onSessionEnd(() => begunHere.clear());

/** An edit that was left in the middle goes on, unless the member has come to answer somebody. */
function useUnsentEdit(
  postId: string,
  { edit, reply }: ComposerState,
  change: ThreadComposer['change'],
) {
  const id = editIn(postId);
  const [isAnswer] = useState(reply !== null);
  const wasKept = useRef(false);
  useEffect(() => {
    if (isAnswer) return;
    void getMessageFromAsyncStorage(id).then((draft) => {
      const unsent = draft?.about as ComposerState['edit'] | undefined;
      const isKept = !begunHere.has(id);
      if (unsent) change((now) => (now.edit ? now : { ...now, edit: { ...unsent, isKept } }));
    });
  }, [id, isAnswer, change]);
  useEffect(() => {
    const isChanged = edit !== null && edit.text !== edit.former;
    if (isChanged && !edit.isKept) begunHere.add(id);
    if (isChanged) saveMessageInAsyncStorage(id, { text: edit.text, about: edit });
    else if (wasKept.current) void clearMessageFromAsyncStorage(id);
    wasKept.current = isChanged;
  }, [id, edit]);
  const isDone = useSyncExternalStore(onPostsChanged, () => isSaved(edit));
  useEffect(() => {
    if (isDone) change(withoutEdit);
  }, [isDone, change]);
}

/** Keeps what is unsent on the device: the comment, answers under what they answer, and an edit. */
export function useUnsent(
  postId: string,
  state: ComposerState,
  change: ThreadComposer['change'],
): void {
  const kept = useRef<ComposerState['others']>({});
  useEffect(() => {
    void (async () => {
      const [unsent, photo] = await Promise.all([readUnsent(postId), getKeptPhoto(postId)]);
      kept.current = { ...unsent, ...kept.current };
      change((now) => ({ ...withKept(now, unsent), photo: now.photo ?? photo }));
      // Nobody waits for their words until the service has answered: they might begin anew.
      const written = isUnderWay(postId) ? undefined : await dropWritten(postId);
      const place = ['', ...Object.keys(unsent)].find((one) => draftId(postId, one) === written);
      if (place !== undefined) change((now) => withoutWritten(now, place));
    })();
  }, [postId, change]);

  const { text, mentionedUsers, reply, others, photo } = state;
  useKeptPhoto(postId, photo);
  useUnsentEdit(postId, state, change);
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
