export { ActionCreators } from './ActionCreators';
export { actionTypes } from './actionTypes';
export {
  bindActions,
  useActions,
  useAppSelector,
  useMember,
  type BoundActionCreators,
} from './hooks';
export { createAppStore, type AppStore } from './persistence';
export { connectServices } from './ports';
export { canWriteInGroup } from './selectors';
export type { StoreState } from './types';
export type { ChatMessage, ChatState, GroupChannel } from './chat/types';
export type { CommunityState, GroupRecord, PagedMemberList } from './community/types';
export type {
  DiscoverCategory,
  DiscoverSection,
  DiscoverState,
  PlayedPodcast,
} from './discover/types';
export type {
  ChatGroupActivity,
  LoginData,
  MatchedMember,
  MentionRecord,
  ProfileEdits,
  ProfileOption,
  UserFields,
  UserSettings,
  UserState,
} from './user/types';
export type { SettingName } from './user/settings';
export type { FeedSort, UtilState } from './util/types';
