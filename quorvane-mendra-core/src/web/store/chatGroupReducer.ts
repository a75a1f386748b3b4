import { createReducer, withSlice } from './actions';
import type { SelectedChatGroup } from './state';

const hasId =
  (id: string | null | undefined) =>
  ({ _id }: SelectedChatGroup): boolean =>
    _id === id;

/** Handles the groups and the selected group. */
export const chatGroupReducer = createReducer({
  // Removes all groups: the action's list is empty.
  CLEAR_CHAT_GROUP: (state, { chatGroups }) => withSlice(state, 'chatGroupState', { chatGroups }),
  LOAD_CHAT_GROUP: (state, { chatGroups }) => {
    const { selectedChatGroup: selected } = state.chatGroupState;
    return withSlice(state, 'chatGroupState', {
      chatGroups,
      // The home feed has no id. If it is selected, it stays selected.
      selectedChatGroup: selected?._id ? chatGroups.find(hasId(selected._id)) : selected,
    });
  },
  SELECT_CHAT_GROUP: (state, { chatGroupId }) => {
    const { chatGroups, selectedChatGroup } = state.chatGroupState;
    const previousId = selectedChatGroup?._id;
    // Leaving a group marks it as seen.
    const groups = chatGroups.map((group) =>
      previousId && previousId !== chatGroupId && group._id === previousId
        ? { ...group, lastViewed: new Date(), hasNew: false }
        : group,
    );
    return withSlice(state, 'chatGroupState', {
      chatGroups: groups,
      selectedChatGroup: groups.find(hasId(chatGroupId)) ?? {
        _id: chatGroupId,
        // Misspelled on purpose, see `KnownChatGroup`.
        lastVisisted: new Date(),
        hasNew: false,
        code: chatGroupId ?? 'feed',
      },
    });
  },
  // Marks a group as having new posts, unless it is selected. Adds the group if it isn't loaded yet. Otherwise also updates
  // `lastViewed`, so that `withVisit` only resets `hasNew` after a later visit.
  SET_CHAT_GROUP_NEW: (state, { chatGroupId }) => {
    const { chatGroups, selectedChatGroup } = state.chatGroupState;
    if (!chatGroups.some(hasId(chatGroupId))) {
      const group = { _id: chatGroupId, lastVisisted: new Date(), hasNew: true };
      return withSlice(state, 'chatGroupState', { chatGroups: [...chatGroups, group] });
    }
    return withSlice(state, 'chatGroupState', {
      chatGroups: chatGroups.map((group) =>
        group._id === chatGroupId && group._id !== selectedChatGroup?._id
          ? { ...group, lastViewed: new Date(), hasNew: true }
          : group,
      ),
    });
  },
  UPDATE_PIN: (state, { pinned, groupId, activityId, pinType }) => {
    const pin = pinned
      ? { pinnedActivityId: activityId, pinType }
      : { pinnedActivityId: null, pinType: null };
    const withPin = <Group extends SelectedChatGroup>(group: Group): Group =>
      group._id === groupId ? { ...group, ...pin } : group;
    const { chatGroups, selectedChatGroup } = state.chatGroupState;
    return withSlice(state, 'chatGroupState', {
      chatGroups: chatGroups.map(withPin),
      selectedChatGroup: selectedChatGroup && withPin(selectedChatGroup),
    });
  },
  UPDATE_PROMOTION_TAG: (state, { activityId, promoted }) =>
    withSlice(state, 'chatGroupState', {
      promoteStatusMap: { ...state.chatGroupState.promoteStatusMap, [activityId]: promoted },
    }),
});
