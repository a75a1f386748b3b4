import { ChatInput } from '@/components/composer/ChatInput';
import { TextMention } from '@/components/text/TextMention';
import { highlightMentionsInText } from '@/lib/mentions';
import { strings } from '@/resources/strings';
import type { ThreadCardProps } from './useThreadCards';
import type { ThreadComposer } from './useThreadComposer';

interface Props {
  composer: ThreadComposer;
  card: ThreadCardProps;
  canSend: boolean;
  onSend: () => void;
}

/** Where members write in the thread. */
export function ThreadInput({ composer, card, canSend, onSend }: Props) {
  const { state, isSending } = composer;
  const { photo, reply, edit, cursor } = state;
  const { text, mentionedUsers } = edit ?? state;
  const canPost = card.userCanPostPermission !== false;
  const hasContent = Boolean(text.trim() || (photo && !edit));
  const runs = highlightMentionsInText(text, mentionedUsers, { cursorPosition: cursor });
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
      sendButtonDisabled={!canSend || !canPost || !hasContent}
      isReadOnly={card.isReadOnly}
      photo={photo}
      setPhoto={composer.setPhoto}
      replyTo={edit ? null : reply?.member}
      replyToPreviewText={reply?.text}
      onPressReply={composer.endReply}
      editingPost={Boolean(edit)}
      onCancelEdit={composer.endEdit}
      onChangeText={composer.onChangeText}
      onSelectionChange={({ nativeEvent }) => composer.onCursor(nativeEvent.selection.start)}
      onSend={onSend}
    />
  );
}
