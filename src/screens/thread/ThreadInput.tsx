import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { ChatInput } from '@/components/composer/ChatInput';
import { TextMention } from '@/components/text/TextMention';
import { highlightMentionsInText } from '@/lib/mentions';
import { isKeyPress } from '@/platform/browser/keyPress';
import { useObservable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import type { SentComment } from '@/services/comments/types';
import { useCommentSending } from '@/services/comments/useCommentSending';
import { isBlocked } from '@/services/members/isBlocked';
import { useAppSelector } from '@/store';
import type { ThreadComposer } from './createComposer';
import type { ThreadCardProps } from './useThreadCards';
import { useThreadDrafts } from './useThreadDrafts';

interface Props {
  postId: string;
  composer: ThreadComposer;
  cardProps: Pick<ThreadCardProps, 'userCanPostPermission' | 'isReadOnly'>;
  /** Whether the post was deleted or hidden. An unsent text stays visible, so that the member can copy it. */
  isClosed: boolean;
  onSend: () => void;
  /** Called when the service has stored the comment. */
  onSent: (sent: SentComment) => void;
}

/** Delay before the input gets the focus, so that the keyboard opens after the screen's transition. */
const FOCUS_DELAY_MS = 1000;

/** Composer for comments and replies, connected to the thread. */
export function ThreadInput({ postId, composer, cardProps, isClosed, onSend, onSent }: Props) {
  const state = useObservable(composer.state);
  useThreadDrafts(postId, state, composer.change);
  const isSentByKey = useRef(false);
  const isSending = useCommentSending(postId, (sent, comment) => {
    // Members with a physical keyboard can continue typing.
    if (!isSentByKey.current) Keyboard.dismiss();
    composer.handleSent(comment);
    onSent(sent);
  });
  const { input } = composer;
  const [opensWithReply] = useState(() => Boolean(state.reply));
  useEffect(() => {
    if (!opensWithReply) return undefined;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [opensWithReply, input]);

  const { photo, reply, edit, cursor } = state;
  const isRecipientBlocked = useAppSelector(({ user }) => isBlocked(reply?.member.id, user));
  useEffect(() => {
    // Ends the reply, but keeps its text as a comment on the post.
    if (isRecipientBlocked) composer.endReply();
  }, [isRecipientBlocked, composer]);
  const { text, mentionedUsers } = edit ?? state;
  const canPost = cardProps.userCanPostPermission !== false;
  const hasContent = Boolean(text.trim() || (photo && !edit));
  const highlighted = highlightMentionsInText(text, mentionedUsers, { cursorPosition: cursor });
  if (isClosed && !text) return null;
  return (
    <ChatInput
      ref={composer.input}
      text={highlighted.text.map((run) =>
        typeof run === 'string' ? run : <TextMention key={run.id}>{run.text}</TextMention>,
      )}
      textLength={text.length}
      cursor={state.cursorAfterChange}
      placeholder={canPost ? undefined : strings.groups.disabledForQuorvane}
      editable={canPost}
      enablePhotoButton={canPost}
      disabled={isSending}
      sendButtonDisabled={isClosed || !canPost || !hasContent}
      isReadOnly={cardProps.isReadOnly}
      photo={photo}
      setPhoto={composer.setPhoto}
      onPick={composer.onPick}
      replyTo={edit ? null : reply?.member}
      replyToPreviewText={reply?.text}
      onPressReply={composer.endReply}
      editingPost={Boolean(edit)}
      onCancelEdit={composer.endEdit}
      onChangeText={composer.onChangeText}
      onSelectionChange={({ nativeEvent }) => composer.onCursor(nativeEvent.selection.start)}
      onSend={() => {
        isSentByKey.current = isKeyPress();
        onSend();
      }}
    />
  );
}
