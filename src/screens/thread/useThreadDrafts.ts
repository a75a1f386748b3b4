import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { deleteSentDraft } from '@/services/comments/attempts';
import { getReplyDraftPrefix, getDraftId, getEditDraftId } from '@/services/comments/draftId';
import { isThreadSending } from '@/services/comments/sendComment';
import { deletePhotoDraft, getPhotoDraft, savePhotoDraft } from '@/services/drafts/photoDrafts';
import {
  clearMessageFromAsyncStorage,
  getDraftsWithPrefix,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import { flattenRecord, type PostOrComment } from '@/services/members/authors';
import { getCurrentRecord, onPostsChanged } from '@/services/posts/postCache';
import { onSessionEnd } from '@/services/session/logOut';
import type { ThreadComposer } from './createComposer';
import {
  emptyComposer,
  getTargetId,
  getDrafts,
  withSavedDrafts,
  withoutEdit,
  withoutSent,
  type ComposerState,
  type ReplyTarget,
  type CommentDraft,
} from './state/composerState';

/** Removes fields that don't need to be saved, because they are loaded with the thread. */
const toStoredReply = ({ member, comment, text }: ReplyTarget): ReplyTarget => ({
  member,
  comment: comment && { id: comment.id },
  text,
});

async function loadDrafts(postId: string): Promise<ComposerState['otherDrafts']> {
  const replyDrafts = await getDraftsWithPrefix(getReplyDraftPrefix(postId));
  const replyEntries = replyDrafts.flatMap(([, draft]): [string, CommentDraft][] => {
    const { text, mentionedUsers = [] } = draft;
    const reply = draft.about as ReplyTarget | undefined;
    return text && reply ? [[getTargetId(reply), { text, mentionedUsers, reply }]] : [];
  });
  const comment = await getMessageFromAsyncStorage(postId);
  return {
    ...Object.fromEntries(replyEntries),
    ...(comment?.text && {
      // The key of a comment on the post: see `getTargetId`.
      '': { text: comment.text, mentionedUsers: comment.mentionedUsers ?? [], reply: null },
    }),
  };
}

/** Saves the composer's photo on the device. A thread has one photo, whichever text it belongs to. */
function usePhotoDraft(postId: string, photo: PickedPhoto | null): void {
  const previousPhoto = useRef<PickedPhoto | null>(null);
  useEffect(() => {
    if (photo) savePhotoDraft(postId, photo);
    else if (previousPhoto.current) deletePhotoDraft(postId);
    previousPhoto.current = photo;
  }, [postId, photo]);
}

/** Whether the post or comment already has the edited text, because only the response was lost. */
function isPublishedEdit(edit: ComposerState['edit']): boolean {
  const text = edit?.text.trim();
  if (!edit || text === edit.former.trim()) return false;
  return flattenRecord(getCurrentRecord({ id: edit.activityId } as PostOrComment)).object === text;
}

/**
 * Draft ids of the edits that the member has written since the app started. All other edits are restored with `isKept`: the member
 * may have forgotten them (see `withText`).
 */
const recentEditDraftIds = new Set<string>();
onSessionEnd(() => recentEditDraftIds.clear());

/** Saves an unfinished edit on the device. Restores it, unless the thread was opened for a reply. */
function useEditDraft(
  postId: string,
  { edit, reply }: ComposerState,
  change: ThreadComposer['change'],
) {
  const id = getEditDraftId(postId);
  const [opensWithReply] = useState(reply !== null);
  const wasSaved = useRef(false);
  useEffect(() => {
    if (opensWithReply) return;
    void getMessageFromAsyncStorage(id).then((draft) => {
      const savedEdit = draft?.about as ComposerState['edit'] | undefined;
      const isKept = !recentEditDraftIds.has(id);
      if (savedEdit)
        change((state) => (state.edit ? state : { ...state, edit: { ...savedEdit, isKept } }));
    });
  }, [id, opensWithReply, change]);
  useEffect(() => {
    const isChanged = edit !== null && edit.text !== edit.former;
    if (isChanged && !edit.isKept) recentEditDraftIds.add(id);
    if (isChanged) saveMessageInAsyncStorage(id, { text: edit.text, about: edit });
    else if (wasSaved.current) void clearMessageFromAsyncStorage(id);
    wasSaved.current = isChanged;
  }, [id, edit]);
  const isPublished = useSyncExternalStore(onPostsChanged, () => isPublishedEdit(edit));
  useEffect(() => {
    if (isPublished) change(withoutEdit);
  }, [isPublished, change]);
}

/** Saves unsent texts on the device and restores them: the comment, replies to several comments, and an edit. */
export function useThreadDrafts(
  postId: string,
  state: ComposerState,
  change: ThreadComposer['change'],
): void {
  const savedDrafts = useRef<ComposerState['otherDrafts']>({});
  useEffect(() => {
    void (async () => {
      const [loadedDrafts, photo] = await Promise.all([loadDrafts(postId), getPhotoDraft(postId)]);
      savedDrafts.current = { ...loadedDrafts, ...savedDrafts.current };
      change((current) => ({
        ...withSavedDrafts(current, loadedDrafts),
        photo: current.photo ?? photo,
      }));
      // Removes the draft of a comment that was sent although the response was lost. The drafts are restored before this request:
      // otherwise the member might start to write them again.
      const sentDraftId = isThreadSending(postId) ? undefined : await deleteSentDraft(postId);
      const targetId = ['', ...Object.keys(loadedDrafts)].find(
        (id) => getDraftId(postId, id) === sentDraftId,
      );
      if (targetId !== undefined) change((current) => withoutSent(current, targetId));
    })();
  }, [postId, change]);

  const { text, mentionedUsers, reply, otherDrafts, photo } = state;
  usePhotoDraft(postId, photo);
  useEditDraft(postId, state, change);
  useEffect(() => {
    const drafts = getDrafts({ ...emptyComposer, text, mentionedUsers, reply, otherDrafts });
    for (const targetId of new Set([...Object.keys(drafts), ...Object.keys(savedDrafts.current)])) {
      const draft = drafts[targetId];
      const id = getDraftId(postId, targetId);
      if (draft?.text === savedDrafts.current[targetId]?.text) continue;
      if (!draft) {
        void clearMessageFromAsyncStorage(id);
        continue;
      }
      saveMessageInAsyncStorage(id, {
        text: draft.text,
        mentionedUsers: [...draft.mentionedUsers],
        ...(draft.reply && { about: toStoredReply(draft.reply) }),
      });
    }
    savedDrafts.current = drafts;
  }, [postId, text, mentionedUsers, reply, otherDrafts]);
}
