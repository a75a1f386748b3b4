import { useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import { View } from 'react-native';
import { afterKeyRelease, isKeyPress } from '@/platform/browser/keyPress';
import { keepFocus } from '@/platform/browser/keepFocus';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useReturnedPhoto } from '@/services/drafts/reopenPhotoPage';
import { toPickedPhoto, type PendingPhoto, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedUser } from '@/services/feeds/types';
import { delayOverlaysWhileTyping } from '@/services/navigation/openOnPage';
import { IconButton } from '../buttons/IconButton';
import { choosePhoto } from '../menus/choosePhoto';
import { QVText } from '../QVText';
import { CharacterCounter, isTooLong } from './CharacterCounter';
import {
  getPlainText,
  type FieldHandle,
  type FieldText,
  type GrowingFieldProps,
} from './fieldTypes';
import { GrowingField } from './GrowingField';
import { InputButton } from './InputButton';
import { PhotoPreview } from './PhotoPreview';
import { ReplyStrip } from './ReplyStrip';
import { useSubmittedState } from './useSubmittedState';

type Props = Pick<GrowingFieldProps, 'editable' | 'onSelectionChange' | 'onKeyPress' | 'cursor'> & {
  ref?: Ref<FieldHandle>;
  text?: FieldText;
  /** Defaults to the length of `text`. */
  textLength?: number;
  placeholder?: string;
  /** Whether to use the labels for a conversation between two members. */
  oneToOneMessage?: boolean;
  /** Whether something is being sent, or nothing may be sent at all. */
  disabled?: boolean;
  /** Whether the text can't be changed. Defaults to `disabled`. */
  isTextLocked?: boolean;
  /** Whether there is nothing to send yet. */
  sendButtonDisabled?: boolean;
  enablePhotoButton?: boolean;
  /** Upload progress of a photo, in percent. */
  fileProgress?: number;
  photo?: PickedPhoto | null;
  replyTo?: Pick<FeedUser, 'id' | 'data'> | null;
  replyToPreviewText?: string;
  editingPost?: boolean;
  /** Whether the thread belongs to an archived group. */
  isReadOnly?: boolean;
  onChangeText?: (text: string) => void;
  onSend?: () => void;
  setPhoto?: (photo: PickedPhoto | null) => void;
  /** Called with a picked photo if there is no `setPhoto`. */
  onPhoto?: (photo: PickedPhoto) => void;
  /** Called when the member has chosen the camera or the library, before there is a photo. */
  onPick?: (pendingPhoto: PendingPhoto) => void;
  /** Called with null when the member closes the strip that shows whom they are replying to. */
  onPressReply?: (member: null) => void;
  onCancelEdit?: () => void;
};

/** Composer of threads and conversations. The parent component stores the text and sends it. */
export function ChatInput({
  ref,
  text = '',
  textLength = getPlainText(text).length,
  placeholder,
  oneToOneMessage = false,
  editable = true,
  disabled = false,
  isTextLocked = disabled,
  sendButtonDisabled = true,
  enablePhotoButton = true,
  fileProgress = 0,
  photo,
  replyTo,
  replyToPreviewText,
  editingPost = false,
  isReadOnly = false,
  onChangeText,
  onSend,
  setPhoto,
  onPhoto,
  onPick,
  onPressReply,
  onCancelEdit,
  ...fieldEvents
}: Props) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  const { $feedHeaderSecondaryText, $primary } = useStyleVariables();
  const { isSubmitted, markAsSubmitted } = useSubmittedState(isTextLocked && textLength > 0);
  const field = useRef<FieldHandle>(null);
  useImperativeHandle(ref, () => ({ focus: () => field.current?.focus() }), []);
  const wasSentByKey = useRef(false);
  useEffect(() => {
    // The send button loses the focus when it is disabled. If it was pressed with a key, the text field gets the focus.
    if (disabled && wasSentByKey.current) afterKeyRelease(() => field.current?.focus());
    wasSentByKey.current = false;
  }, [disabled]);
  // Android may close the app while the camera is open. After the restart, the composer gets the photo here.
  useReturnedPhoto((picked) => setPhoto?.(toPickedPhoto(picked)));
  const { labels, messages } = strings;

  if (isReadOnly) {
    return (
      <View style={styles.bar}>
        <QVText style={styles.notice}>This thread has been archived</QVText>
      </View>
    );
  }

  const canSend = !disabled && !sendButtonDisabled && !isTooLong(textLength);
  const send = () => {
    markAsSubmitted();
    wasSentByKey.current = isKeyPress();
    onSend?.();
  };
  const defaultPlaceholder = oneToOneMessage
    ? messages.oneToOneMessageInputPlaceholder
    : messages.textInputPlaceholder;

  return (
    <View style={styles.bar}>
      {fileProgress > 0 && <View style={[styles.progress, { width: `${fileProgress}%` }]} />}
      {replyTo ? (
        <ReplyStrip
          member={replyTo}
          text={replyToPreviewText}
          onClose={() => onPressReply?.(null)}
        />
      ) : null}
      <View style={styles.row}>
        {!editingPost && (
          <View style={[styles.photoColumn, isNarrow && styles.narrow]}>
            {!photo && (
              <IconButton
                {...qvTestID(testIds.CHAT_INPUT_PHOTO)}
                label={strings.groups.addPhoto}
                icon={images.icons.plus}
                tintColor={enablePhotoButton ? $primary : $feedHeaderSecondaryText}
                disabled={!enablePhotoButton}
                onPress={() =>
                  void choosePhoto((picked) => (setPhoto ?? onPhoto)?.(picked), undefined, onPick)
                }
                style={styles.photoButton}
              />
            )}
          </View>
        )}
        <View style={[styles.middle, isNarrow && styles.narrow, editingPost && styles.wholeWidth]}>
          {photo && !editingPost ? (
            <PhotoPreview photo={photo} onRemove={() => setPhoto?.(null)} style={styles.photo} />
          ) : null}
          <GrowingField
            ref={field}
            text={text}
            placeholder={placeholder || defaultPlaceholder}
            editable={editable}
            maxLength={isTextLocked ? textLength : undefined} // prevents typing but, unlike `editable`, keeps the keyboard open
            maxHeight={200}
            onChangeText={(newText) => {
              delayOverlaysWhileTyping();
              if (!isSubmitted) onChangeText?.(newText);
            }}
            {...fieldEvents}
            style={[styles.field, isTextLocked && textLength > 0 && styles.dimmed]}
            {...qvTestID(testIds.CHAT_INPUT)}
          />
        </View>
        {!editingPost && (
          <View {...keepFocus} style={[styles.sendColumn, isNarrow && styles.narrow]}>
            <CharacterCounter textLength={textLength} />
            <InputButton
              label={oneToOneMessage ? labels.send : labels.post}
              disabled={!canSend}
              onPress={send}
              {...qvTestID(testIds.CHAT_INPUT_POST)}
            />
          </View>
        )}
      </View>
      {editingPost && (
        <View style={styles.editRow}>
          <InputButton label={labels.cancel} isQuiet onPress={onCancelEdit} />
          <InputButton label={labels.save} disabled={!canSend} onPress={send} />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  bar: {
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: '$messagesInputTopBorderColor',
    backgroundColor: '$white',
  },
  notice: {
    paddingVertical: 11,
    paddingHorizontal: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  progress: { position: 'absolute', top: -1, left: 0, height: 2, backgroundColor: '$primary' },
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  photoColumn: { width: 34, marginLeft: 12 },
  photoButton: { marginLeft: -6 },
  middle: { flex: 1, gap: 8, marginHorizontal: 8 },
  narrow: { minWidth: 0, marginLeft: 2, marginRight: 2 },
  wholeWidth: { marginHorizontal: 16 },
  photo: { width: 94, height: 94 },
  field: {
    borderWidth: 1,
    borderRadius: 22,
    borderColor: '$borderGray',
    backgroundColor: '$white',
  },
  dimmed: { opacity: 0.6 },
  sendColumn: { minWidth: 60, marginRight: 8, alignItems: 'center' },
  editRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
    paddingTop: 4,
    paddingHorizontal: 8,
  },
});
