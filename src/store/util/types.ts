import type { UserFields } from '../user/types';

export type FeedSort = 'new' | 'popular';
export type WhatsNewPopup = 'communityMatching' | 'groups' | 'podcasts';
export type MatchStatus = string | null;
export type MoreInfoAnswers = UserFields;

/** What belongs to no other slice. */
export interface UtilState {
  /** Counts page changes until the question about ad tracking is due. */
  adTrackingModalCounter: number;
  hasSeenAdTrackingModal: boolean;
  /** A link that waits for its screen. */
  deeplink: string;
  showGroupsBadge: boolean;
  pushNotification: object | null;
  adExclusionValues: string[];
  isFirstTimeRegisteredUser: boolean;
  whatsNewPopupSeen: Record<WhatsNewPopup, boolean>;
  matchStatus: MatchStatus;
  personalizedFeed: boolean;
  homeFeedSort: FeedSort;
  forumFeedSort: FeedSort;
  /** Answers to the profile questions that are not saved yet. */
  moreInfo?: MoreInfoAnswers;
}
