import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { ChatInput } from '@/components/composer/ChatInput';
import { TextMention } from '@/components/text/TextMention';
import { highlightMentionsInText } from '@/lib/mentions';
import { isKeyPress } from '@/platform/browser/isKeyPress';
import { useObservable } from '@/platform/observable';
import { strings } from '@/resources/strings';
import type { SentComment } from '@/services/comments/types';
import { useCommentSending } from '@/services/comments/useCommentSending';
import { isBlocked } from '@/services/members/isBlocked';
import { useAppSelector } from '@/store';
import type { ThreadComposer } from './createComposer';
import type { ThreadCardProps } from './useThreadCards';
import { useUnsent } from './useUnsent';

interface Props {
  postId: string;
  composer: ThreadComposer;
  card: Pick<ThreadCardProps, 'userCanPostPermission' | 'isReadOnly'>;
  /** There is nothing to answer any more. What was written can still be copied. */
  isClosed: boolean;
  onSend: () => void;
  /** The service has it. */
  onSent: (sent: SentComment) => void;
}

/** The screen has to stand still before the keyboard can come. */
const FOCUS_DELAY = 1000;

/** Where members write in the thread. */
export function ThreadInput({ postId, composer, card, isClosed, onSend, onSent }: Props) {
  const state = useObservable(composer.state);
  useUnsent(postId, state, composer.change);
  const isSentByKey = useRef(false);
  const isSending = useCommentSending(postId, (sent) => {
    // With a physical keyboard the member can go on typing.
    if (!isSentByKey.current) Keyboard.dismiss();
    composer.sent(sent);
    onSent(sent);
  });
  const { input } = composer;
  const [isAnswer] = useState(() => Boolean(state.reply));
  useEffect(() => {
    if (!isAnswer) return undefined;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, [isAnswer, input]);

  const { photo, reply, edit, cursor } = state;
  const isAnsweredBlocked = useAppSelector(({ user }) => isBlocked(reply?.member.id, user));
  useEffect(() => {
    // The text stays, as a comment of its own.
    if (isAnsweredBlocked) composer.endReply();
  }, [isAnsweredBlocked, composer]);
  const { text, mentionedUsers } = edit ?? state;
  const canPost = card.userCanPostPermission !== false;
  const hasContent = Boolean(text.trim() || (photo && !edit));
  const runs = highlightMentionsInText(text, mentionedUsers, { cursorPosition: cursor });
  if (isClosed && !text) return null;
  return (
    <ChatInput
      ref={composer.input}
      text={runs.text.map((run) =>
        typeof run === 'string' ? run : <TextMention key={run.id}>{run.text}</TextMention>,
      )}
      textLength={text.length}
      placeholder={canPost ? undefined : strings.groups.disabledForQuorvane}
      editable={canPost}
      enablePhotoButton={canPost}
      disabled={isSending}
      sendButtonDisabled={isClosed || !canPost || !hasContent}
      isReadOnly={card.isReadOnly}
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
