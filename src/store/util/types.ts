import type { ProfileEdits } from '../user/types';

export type FeedSort = 'new' | 'popular';
export type WhatsNewPopup = 'communityMatching' | 'groups' | 'podcasts';
export type MatchStatus = string | null;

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
  /** Answers of a run of questions that the back end doesn't have yet. */
  moreInfo?: ProfileEdits;
  /** What was changed in the profile editor and waits for its Save. */
  profileEdits?: ProfileEdits;
}
