import { createRef } from 'react';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { observable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import { isThreadSending, sendComment } from '@/services/comments/sendComment';
import type { OutgoingComment } from '@/services/comments/types';
import type { PendingPhoto, PickedPhoto } from '@/services/drafts/photos';
import type { FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  withEdit,
  withMention,
  withoutEdit,
  withReplyTarget,
  withText,
  type ComposerState,
  type ReplyTarget,
} from './state/composerState';

/** State and actions of a thread's composer. Only the input subscribes to the state: typing doesn't re-render the comments. */
export function createComposer(reply: ReplyTarget | null) {
  const composerState = observable<ComposerState>({ ...emptyComposer, reply });
  const change = (update: (state: ComposerState) => ComposerState) => {
    const state = composerState.get();
    const next = update(state);
    if (next !== state) composerState.set({ ...next, cursorAfterChange: next.cursor });
  };
  const input = createRef<FieldHandle>();
  let pendingPhoto: PendingPhoto | undefined;
  /** The thread in which something was sent last. */
  let sentThreadId = '';
  /** Opens another text in the composer. If this would discard a changed edit that isn't being sent, asks first. */
  const openText = (update: (state: ComposerState) => ComposerState) => {
    const open = () => {
      change(update);
      input.current?.focus();
    };
    const { edit } = composerState.get();
    if (!edit || edit.text === edit.former || isThreadSending(sentThreadId)) {
      open();
      return;
    }
    const { discardChangesTitle, discardChangesBody, discardMessageAffirmation } = strings.alerts;
    QVAlerts.showDestructiveAlertWithCancel(
      discardChangesTitle,
      discardChangesBody,
      discardMessageAffirmation,
      open,
    );
  };
  return {
    state: composerState,
    change,
    input,
    onChangeText: (text: string) => change((state) => withText(state, text)),
    onCursor(cursor: number) {
      const state = composerState.get();
      if (state.cursor !== cursor) composerState.set({ ...state, cursor });
    },
    setPhoto: (photo: PickedPhoto | null) => change((state) => ({ ...state, photo })),
    /** Called with the promise of a photo that isn't ready yet. A comment that is sent meanwhile waits for it. */
    onPick: (promise: PendingPhoto) => {
      pendingPhoto = promise;
      const clear = () => {
        if (pendingPhoto === promise) pendingPhoto = undefined;
      };
      promise.then(clear, clear);
    },
    endReply: () => change((state) => withReplyTarget(state, null)),
    endEdit: () => change(withoutEdit),
    /** Inserts a mention at the cursor. */
    insertMention({ id, data }: FeedUser) {
      change((state) => withMention(state, { id, data }));
      input.current?.focus();
    },
    startEdit(item: FlatRecord) {
      if (composerState.get().edit?.activityId === item.id) input.current?.focus();
      else openText((state) => withEdit(state, item));
    },
    /** Starts a reply to the post, to a comment, or to another reply. Replies to replies belong to the same comment. */
    startReply: ((author, target, text) => {
      if (!author) return;
      const { id } = author;
      const data = author.data?.disabled ? undefined : author.data; // don't mention deleted accounts by name
      // In comments and replies, `activity_id` is the id of their post. Posts don't have this field.
      const comment = 'activity_id' in target ? target : null;
      const postText = 'object' in target && typeof target.object === 'string' ? target.object : '';
      const replyTarget = { member: { id, data }, comment, text: text ?? postText };
      openText((state) => withReplyTarget({ ...state, edit: null }, replyTarget));
    }) satisfies FeedActivityCardProps['onPressReply'],
    send(thread: Pick<OutgoingComment, 'activity' | 'feedId' | 'feedName'>) {
      const { text, mentionedUsers, photo, reply: replyTarget, edit } = composerState.get();
      sentThreadId = thread.activity.id;
      if (edit) {
        sendComment({ ...thread, ...edit, editing: edit });
        return;
      }
      const { member: replyTo, comment: replyToActivity } = replyTarget ?? {};
      const comment = { ...thread, text, mentionedUsers, photo, replyTo, replyToActivity };
      sendComment(comment, pendingPhoto);
      pendingPhoto = undefined; // if it never resolves, it must not delay the next comment as well
    },
    handleSent: (comment: OutgoingComment) => change((state) => afterSending(state, comment)),
  };
}

export type ThreadComposer = ReturnType<typeof createComposer>;
