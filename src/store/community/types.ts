import type { GroupStateValue, StreamPinType, UserResponseObject } from 'quorvane-mendra-core';
import type { MemberProfile } from '@/lib/memberRecords';

export interface GroupRecord {
  /** Also the id of the group's feed. */
  id: string;
  code: string;
  name: string;
  subtitle?: string;
  image?: string;
  displayOrder?: number;
  pinnedActivityId: string | null;
  pinnedLiveActivityId: string | null;
  state?: GroupStateValue;
  canUserPost?: boolean;
  canUserPostNew?: boolean;
  /** Epoch milliseconds of the member's last visit. */
  lastViewed?: number;
  /** Somebody else posted since then. */
  hasNew?: boolean;
}

/** A member list that grows page by page. */
export interface PagedMemberList {
  users: MemberProfile[];
  /** Asks for the next page. */
  pageToken: string;
  /** How many members the whole list has. */
  count: number;
}

export interface CommunityState {
  adCount: number;
  onlineUsers: PagedMemberList;
  communityUsers: PagedMemberList;
  /** The members shown in the home feed. */
  feedMembersList: MemberProfile[];
  groups: GroupRecord[];
  /** By group: the day on which its banner of today's messages was last shown. */
  todaysMessagesBanner: Record<string, string>;
}

export interface OnlineUsersPage {
  onlineUsers?: UserResponseObject[];
  onlineUserCount: number;
  pageToken: string;
}

export interface CommunityUsersPage {
  communityUsers?: UserResponseObject[];
  communityUserCount: number;
  pageToken: string;
}

export interface Pin {
  groupId: string;
  activityId: string;
  pinType: StreamPinType;
}
