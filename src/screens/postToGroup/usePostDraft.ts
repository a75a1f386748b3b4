import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getGroupFromId } from '@/lib/groupRules';
import { isWrittenOver } from '@/lib/texts';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
  type MessageDraft,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup, PostToGroupParams } from '@/services/navigation/routeParams';
import { useAppSelector } from '@/store';
import { firstUnsent, giveUp, isFoundSettled, withdraw } from './published';
import { contentOf, keepPost, newDraft, type Draft, type UnsentPost } from './unsentPosts';

/**
 * What the member writes. It waits on the device until it is published, emptied or discarded: whoever leaves the page by
 * accident finds it there again.
 */
export function usePostDraft(params: PostToGroupParams) {
  const { text: givenText = '', selectedGroup: givenGroup = null, activityId = '' } = params;
  // Without a text it is the address of an edit that nothing is known of any more: what is written then is another post.
  const isEditing = Boolean(params.isEditing) && params.text !== undefined;
  const navigation = useNavigation();
  const groups = useAppSelector(({ community }) => community.groups);
  const [text, setText] = useState(givenText);
  const [photo, setPhoto] = useState<PickedPhoto | null>(null);
  const [selectedGroup, setSelectedGroup] = useState<KnownGroup | null>(givenGroup);
  /** There is something that could not have been sent before. */
  const [isChanged, setIsChanged] = useState(false);
  const [isSending, setIsSending] = useState(false);
  const identity = useRef<Draft>(newDraft());
  /** The group came with a kept text, and is left with it. */
  const [isKeptGroup, setIsKeptGroup] = useState(false);
  /** It was another one than the page was opened for: from then on the page says which it is. */
  const [hadOtherGroup, setHadOtherGroup] = useState(false);

  const restore = useEffectEvent((kept: UnsentPost | undefined) => {
    const hasBegun = text !== '' || selectedGroup !== givenGroup;
    if (!kept || hasBegun) return; // it waits for the next time
    identity.current = kept;
    setText(kept.text);
    setPhoto(photo ?? kept.photo);
    const { group } = kept;
    if (group) setSelectedGroup(getGroupFromId(group.id, groups) ?? group);
    setIsKeptGroup(Boolean(group));
    setHadOtherGroup(Boolean(group) && group?.id !== givenGroup?.id);
    setIsChanged(true);
  });
  const restoreEdit = useEffectEvent((kept: MessageDraft | undefined) => {
    if (!kept || text !== givenText) return;
    const isSamePost = params.text === undefined || params.text === kept.about;
    if (!isSamePost) return; // it has been edited elsewhere
    navigation.setParams({ text: kept.about } as object);
    setText(kept.text);
    setIsChanged(true);
  });
  const editKey = params.isEditing ? `edited post/${activityId}` : '';
  useEffect(() => {
    if (editKey) void getMessageFromAsyncStorage(editKey).then((kept) => restoreEdit(kept));
    else void firstUnsent().then((kept) => restore(kept));
  }, [editKey]);

  const isKept = isChanged && !isSending;
  useEffect(() => {
    if (!isKept) return;
    if (isEditing) {
      if (text === givenText) void clearMessageFromAsyncStorage(editKey);
      else saveMessageInAsyncStorage(editKey, { text, about: givenText });
      return;
    }
    const { id, attempts } = identity.current;
    if (text || photo) {
      keepPost({ id, attempts, text, photo, group: selectedGroup });
      return;
    }
    // What is written next is another post, for the group that the page was opened for.
    void withdraw(identity.current);
    identity.current = newDraft();
    if (!givenGroup) return;
    setSelectedGroup(givenGroup);
    setHadOtherGroup(false);
  }, [isKept, isEditing, editKey, text, givenText, photo, selectedGroup, givenGroup]);

  const changing =
    <Value>(set: (value: Value) => void) =>
    (value: Value) => {
      set(value);
      setIsChanged(true);
    };
  const content = () => contentOf({ text, photo, group: selectedGroup });
  return {
    isEditing,
    text,
    photo,
    selectedGroup,
    hadOtherGroup,
    isChanged,
    isSending,
    setText: changing((next: string) => {
      setText(next);
      if (!isKeptGroup || !isWrittenOver(text, next)) return;
      setIsKeptGroup(false);
      setSelectedGroup(givenGroup);
    }),
    setPhoto: changing(setPhoto),
    setSelectedGroup: changing((group: KnownGroup) => {
      setIsKeptGroup(false);
      setSelectedGroup(group);
    }),
    setIsSending,
    identity,
    /** Something would be lost with it. */
    isUnsent: isEditing ? text !== givenText : isChanged && Boolean(text || photo),
    /** Finds out whether it has been published after all, when nobody answered. */
    async isPublished(): Promise<boolean> {
      if (isEditing || identity.current.attempts.length === 0) return false;
      setIsSending(true);
      const isDone = await isFoundSettled(identity.current, content());
      if (!isDone) setIsSending(false); // else it would be kept again
      return isDone;
    },
    /** It was saved or given up. */
    forget: () =>
      void (isEditing
        ? clearMessageFromAsyncStorage(editKey)
        : giveUp(identity.current, content())),
  };
}
