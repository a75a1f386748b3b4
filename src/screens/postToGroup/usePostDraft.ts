import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getGroupFromId } from '@/lib/groupRules';
import { isTextReplaced } from '@/lib/texts';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
  type MessageDraft,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { PartialGroup, PostToGroupParams } from '@/services/navigation/routeParams';
import { useAppSelector } from '@/store';
import {
  loadOldestUnsentPost,
  discardDraft,
  finishIfPublishedInTime,
  deleteUnwantedPosts,
} from './unconfirmedPosts';
import {
  getContentKey,
  savePost,
  createPostIdentity,
  type PostIdentity,
  type UnsentPost,
} from './unsentPosts';

/**
 * Content of the composer. It is saved on the device until it is published, deleted or discarded, so that members who close
 * the page by accident find it again.
 */
export function usePostDraft(params: PostToGroupParams) {
  const { text: initialText = '', selectedGroup: initialGroup = null, activityId = '' } = params;
  // After a browser reload, the URL says that this is an edit, but lacks the text. `restoreEdit` then sets the text if the edit was
  // saved on the device. Otherwise the member writes a new post.
  const isEditing = Boolean(params.isEditing) && params.text !== undefined;
  const navigation = useNavigation();
  const groups = useAppSelector(({ community }) => community.groups);
  const [text, setText] = useState(initialText);
  const [photo, setPhoto] = useState<PickedPhoto | null>(null);
  const [selectedGroup, setSelectedGroup] = useState<PartialGroup | null>(initialGroup);
  /** Whether there is anything to send: the member has changed something, or an unsent post was restored. */
  const [isChanged, setIsChanged] = useState(false);
  const [isSending, setIsSending] = useState(false);
  /** Id of the post, and the attempts to publish it. */
  const identity = useRef<PostIdentity>(createPostIdentity());
  /** Whether the group was restored with the text. If the member then replaces this text, the group is reset as well. */
  const [isRestoredGroup, setIsRestoredGroup] = useState(false);
  /** Whether the restored post is for another group than the page was opened for. The page then shows the restored group. */
  const [isRestoredForOtherGroup, setIsRestoredForOtherGroup] = useState(false);

  const restore = useEffectEvent((unsentPost: UnsentPost | undefined) => {
    const hasStarted = text !== '' || selectedGroup !== initialGroup;
    if (!unsentPost || hasStarted) return; // the unsent post stays on the device, and is restored the next time
    identity.current = unsentPost;
    setText(unsentPost.text);
    setPhoto(photo ?? unsentPost.photo);
    const { group } = unsentPost;
    if (group) setSelectedGroup(getGroupFromId(group.id, groups) ?? group);
    setIsRestoredGroup(Boolean(group));
    setIsRestoredForOtherGroup(Boolean(group) && group?.id !== initialGroup?.id);
    setIsChanged(true);
  });
  const restoreEdit = useEffectEvent((savedEdit: MessageDraft | undefined) => {
    if (!savedEdit || text !== initialText) return;
    // `about` contains the text before the edit.
    const isEditOfCurrentText = params.text === undefined || params.text === savedEdit.about;
    if (!isEditOfCurrentText) return; // the post was edited elsewhere meanwhile
    navigation.setParams({ text: savedEdit.about } as object); // only changes something after a browser reload
    setText(savedEdit.text);
    setIsChanged(true);
  });
  /**
   * Key under which the edit is saved on the device. Empty for a new post. Depends on `params.isEditing`, because after a browser
   * reload, `isEditing` is false until the edit is restored.
   */
  const editKey = params.isEditing ? `edited post/${activityId}` : '';
  useEffect(() => {
    if (editKey)
      void getMessageFromAsyncStorage(editKey).then((savedEdit) => restoreEdit(savedEdit));
    else void loadOldestUnsentPost().then((unsentPost) => restore(unsentPost));
  }, [editKey]);

  const shouldSave = isChanged && !isSending;
  useEffect(() => {
    if (!shouldSave) return;
    if (isEditing) {
      if (text === initialText) void clearMessageFromAsyncStorage(editKey);
      else saveMessageInAsyncStorage(editKey, { text, about: initialText });
      return;
    }
    const { id, attempts } = identity.current;
    if (text || photo) {
      savePost({ id, attempts, text, photo, group: selectedGroup });
      return;
    }
    // The member has deleted everything. What they write next is a new post, for the group that the page was opened for.
    void deleteUnwantedPosts(identity.current);
    identity.current = createPostIdentity();
    if (!initialGroup) return;
    setSelectedGroup(initialGroup);
    setIsRestoredForOtherGroup(false);
  }, [shouldSave, isEditing, editKey, text, initialText, photo, selectedGroup, initialGroup]);

  /** Wraps a setter, so that it also marks the draft as changed. */
  const markingAsChanged =
    <Value>(setValue: (value: Value) => void) =>
    (value: Value) => {
      setValue(value);
      setIsChanged(true);
    };
  const getCurrentContentKey = () => getContentKey({ text, photo, group: selectedGroup });
  return {
    isEditing,
    text,
    photo,
    selectedGroup,
    isRestoredForOtherGroup,
    isChanged,
    isSending,
    setText: markingAsChanged((newText: string) => {
      setText(newText);
      if (!isRestoredGroup || !isTextReplaced(text, newText)) return;
      setIsRestoredGroup(false);
      setSelectedGroup(initialGroup);
    }),
    setPhoto: markingAsChanged(setPhoto),
    setSelectedGroup: markingAsChanged((group: PartialGroup) => {
      setIsRestoredGroup(false);
      setSelectedGroup(group);
    }),
    setIsSending,
    identity,
    /** Whether closing the page would lose something. */
    hasUnsentContent: isEditing ? text !== initialText : isChanged && Boolean(text || photo),
    /** Checks whether an attempt has published the post although no response arrived. */
    async checkIfPublished(): Promise<boolean> {
      if (isEditing || identity.current.attempts.length === 0) return false;
      setIsSending(true);
      const wasPublished = await finishIfPublishedInTime(identity.current, getCurrentContentKey());
      // After a success, `isSending` stays true. If it became false, the effect above would save the draft again.
      if (!wasPublished) setIsSending(false);
      return wasPublished;
    },
    /** Removes the draft from the device, because the edit was saved or the member discards the content. */
    clear: () =>
      void (isEditing
        ? clearMessageFromAsyncStorage(editKey)
        : discardDraft(identity.current, getCurrentContentKey())),
  };
}
