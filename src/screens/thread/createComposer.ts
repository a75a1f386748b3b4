import { createRef } from 'react';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { observable } from '@/platform/observable';
import { sendComment } from '@/services/comments/sendComment';
import type { OutgoingComment, SentComment } from '@/services/comments/types';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedUser } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  withEdit,
  withMention,
  withoutEdit,
  withReply,
  withText,
  type ComposerState,
  type ReplyTarget,
} from './state/composing';

/** What the member writes in a thread. Only the input follows its state: the comments aren't drawn again for a letter. */
export function createComposer(reply: ReplyTarget | null) {
  const held = observable<ComposerState>({ ...emptyComposer, reply });
  const change = (update: (state: ComposerState) => ComposerState) => held.set(update(held.get()));
  const input = createRef<FieldHandle>();
  let pendingPhoto: Promise<PickedPhoto | undefined> | undefined;
  return {
    state: held,
    change,
    input,
    onChangeText: (text: string) => change((state) => withText(state, text)),
    onCursor: (cursor: number) =>
      change((state) => (state.cursor === cursor ? state : { ...state, cursor })),
    setPhoto: (photo: PickedPhoto | null) => change((state) => ({ ...state, photo })),
    /** A comment that is sent before the photo is ready waits for it. */
    onPick: (picking: Promise<PickedPhoto | undefined>) => {
      pendingPhoto = picking;
      const end = () => {
        if (pendingPhoto === picking) pendingPhoto = undefined;
      };
      picking.then(end, end);
    },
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
      if (!author) return;
      const { id } = author;
      const data = author.data?.disabled ? undefined : author.data; // the comment would name who has left
      const comment = 'activity_id' in target ? target : null;
      const post = 'object' in target && typeof target.object === 'string' ? target.object : '';
      const answered = { member: { id, data }, comment, text: text ?? post };
      change((state) => withReply({ ...state, edit: null }, answered));
      input.current?.focus();
    }) satisfies FeedActivityCardProps['onPressReply'],
    send(thread: Pick<OutgoingComment, 'activity' | 'feedId' | 'feedName'>) {
      const { text, mentionedUsers, photo, reply: answered, edit } = held.get();
      if (edit) {
        sendComment({ ...thread, ...edit, editing: edit });
        return;
      }
      const { member: replyTo, comment: replyToActivity } = answered ?? {};
      const comment = { ...thread, text, mentionedUsers, photo, replyTo, replyToActivity };
      sendComment(comment, pendingPhoto);
      pendingPhoto = undefined; // one that never resolves would delay the next comment as well
    },
    sent: (sent: SentComment) => change((state) => afterSending(state, sent)),
  };
}

export type ThreadComposer = ReturnType<typeof createComposer>;
