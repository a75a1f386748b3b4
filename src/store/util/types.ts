import type { ProfileEdits } from '../user/types';

export type FeedSort = 'new' | 'popular';
export type WhatsNewPopup = 'communityMatching' | 'groups' | 'podcasts';
/** Whether the member gets daily matches, as last reported to analytics: "On", "Off", "Paused" or "PushOff". */
export type MatchStatus = string | null;

/** State that belongs to no other slice. */
export interface UtilState {
  /** Number of page changes so far. The ad tracking prompt appears after a certain number. */
  adTrackingModalCounter: number;
  hasSeenAdTrackingModal: boolean;
  /** If this is "signIn", the welcome screen opens the sign-in form. Nothing in this app sets it. */
  deeplink: string;
  /** Whether the forums tab has a badge for new posts. */
  showGroupsBadge: boolean;
  pushNotification: object | null; // always null
  /** Sponsors whose messages the member has hidden. Ad requests exclude them. */
  adExclusionValues: string[];
  isFirstTimeRegisteredUser: boolean;
  whatsNewPopupSeen: Record<WhatsNewPopup, boolean>;
  matchStatus: MatchStatus;
  personalizedFeed: boolean;
  homeFeedSort: FeedSort;
  forumFeedSort: FeedSort;
  /** Answers of the current questionnaire that aren't saved at the back end yet. */
  moreInfo?: ProfileEdits;
  /** Unsaved changes of the profile editor. */
  profileEdits?: ProfileEdits;
}
