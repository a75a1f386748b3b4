import { createReducer, withSlice } from './actions';
import type { SelectedChatGroup } from './state';

const isSame =
  (id: string | null | undefined) =>
  ({ _id }: SelectedChatGroup): boolean =>
    _id === id;

/** The groups, and which one is being looked at. */
export const chatGroupReducer = createReducer({
  CLEAR_CHAT_GROUP: (state, { chatGroups }) => withSlice(state, 'chatGroupState', { chatGroups }),
  LOAD_CHAT_GROUP: (state, { chatGroups }) => {
    const { selectedChatGroup: selected } = state.chatGroupState;
    return withSlice(state, 'chatGroupState', {
      chatGroups,
      selectedChatGroup: selected?._id ? chatGroups.find(isSame(selected._id)) : selected,
    });
  },
  SELECT_CHAT_GROUP: (state, { chatGroupId }) => {
    const { chatGroups, selectedChatGroup } = state.chatGroupState;
    const left = selectedChatGroup?._id;
    // Whoever leaves a group has seen it.
    const groups = chatGroups.map((group) =>
      left && left !== chatGroupId && group._id === left
        ? { ...group, lastViewed: new Date(), hasNew: false }
        : group,
    );
    return withSlice(state, 'chatGroupState', {
      chatGroups: groups,
      selectedChatGroup: groups.find(isSame(chatGroupId)) ?? {
        _id: chatGroupId,
        lastVisisted: new Date(),
        hasNew: false,
        code: chatGroupId ?? 'feed',
      },
    });
  },
  SET_CHAT_GROUP_NEW: (state, { chatGroupId }) => {
    const { chatGroups, selectedChatGroup } = state.chatGroupState;
    if (!chatGroups.some(isSame(chatGroupId))) {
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
