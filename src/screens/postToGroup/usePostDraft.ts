import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getGroupFromId } from '@/lib/groupRules';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup, PostToGroupParams } from '@/services/navigation/routeParams';
import { useAppSelector } from '@/store';
import { dropPost, firstUnsent, keepPost, newIdentity, type UnsentPost } from './unsentPosts';

/**
 * What the member writes. A new post waits on the device until it is published, emptied or discarded: whoever leaves the page
 * by accident finds it there again.
 */
export function usePostDraft(
  { text: givenText = '', selectedGroup: givenGroup = null }: PostToGroupParams,
  isEditing: boolean,
) {
  const groups = useAppSelector(({ community }) => community.groups);
  const [text, setText] = useState(givenText);
  const [photo, setPhoto] = useState<PickedPhoto | null>(null);
  const [selectedGroup, setSelectedGroup] = useState<KnownGroup | null>(givenGroup);
  /** There is something that could not have been sent before. */
  const [isChanged, setIsChanged] = useState(false);
  const [isSending, setIsSending] = useState(false);
  const identity = useRef(newIdentity());

  const restore = useEffectEvent((kept: UnsentPost | undefined) => {
    if (!kept || text) return;
    identity.current = kept;
    setText(kept.text);
    setPhoto(photo ?? kept.photo);
    const { group } = kept;
    if (group) setSelectedGroup(getGroupFromId(group.id, groups) ?? group);
    setIsChanged(true);
  });
  useEffect(() => {
    if (!isEditing) void firstUnsent().then((kept) => restore(kept));
  }, [isEditing]);

  const isKept = isChanged && !isEditing && !isSending;
  useEffect(() => {
    if (!isKept) return;
    const { id, sentText } = identity.current;
    if (text || photo) {
      keepPost({ id, sentText, text, photo, group: selectedGroup });
      return;
    }
    // What is written next is another post, for the group that the page was opened for.
    dropPost(id);
    identity.current = newIdentity();
    if (givenGroup) setSelectedGroup(givenGroup);
  }, [isKept, text, photo, selectedGroup, givenGroup]);

  const changing =
    <Value>(set: (value: Value) => void) =>
    (value: Value) => {
      set(value);
      setIsChanged(true);
    };
  return {
    text,
    photo,
    selectedGroup,
    isChanged,
    isSending,
    setText: changing(setText),
    setPhoto: changing(setPhoto),
    setSelectedGroup: changing(setSelectedGroup),
    setIsSending,
    identity,
    /** Something would be lost with it. */
    isUnsent: isEditing ? text !== givenText : isChanged && Boolean(text || photo),
    discard: () => dropPost(identity.current.id),
  };
}
