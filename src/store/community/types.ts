import type { GroupStateValue, StreamPinType, UserResponseObject } from 'quorvane-mendra-core';
import type { MemberProfile } from '@/lib/memberRecords';

export interface GroupRecord {
  /** Also the ID of the group's feed. */
  id: string;
  code: string;
  name: string;
  subtitle?: string;
  image?: string;
  displayOrder?: number;
  pinnedActivityId: string | null;
  pinnedLiveActivityId: string | null;
  state?: GroupStateValue;
  /** New posts need this permission and `canUserPostNew`. Without `canUserPostNew`, replies may still be allowed. */
  canUserPost?: boolean;
  canUserPostNew?: boolean;
  /** Epoch milliseconds of the member's last visit. */
  lastViewed?: number;
  /** Whether another member has posted since `lastViewed`. */
  hasNew?: boolean;
}

/** A member list that is loaded page by page. */
export interface PagedMemberList {
  users: MemberProfile[];
  /** Requests the next page. */
  pageToken: string;
  /** Total number of members, including pages that aren't loaded yet. */
  count: number;
}

export interface CommunityState {
  adCount: number; // always 0, because no reducer handles INCREMENT_COMMUNITY_AD_COUNT
  onlineUsers: PagedMemberList;
  communityUsers: PagedMemberList;
  /** The members shown in the home feed. */
  feedMembersList: MemberProfile[];
  groups: GroupRecord[];
  /** The day on which each group last showed the banner above today's posts. Keys are group IDs. */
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
