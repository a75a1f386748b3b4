import type { ChatGroupActivity, PermissionObject, UserResponseObject } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { isMoreInfoComplete } from './moreInfoProgress';
import { readAnswers, type ProfileAnswers } from './profileAnswers';

export type MemberSettings = {
  dailyMatch: boolean | undefined;
  bonusMatch: boolean;
  openToCommunity: boolean;
  showLocation: boolean;
};

/** A member's record in the app's store and screens. */
export type MemberProfile = ProfileAnswers & {
  id: string | undefined;
  oauthId: string | undefined;
  displayName: string | undefined;
  /** Whether the back end has changed the username, and the member hasn't accepted the new one yet. */
  displayNameMigrated: boolean | undefined;
  /** The username before the back end changed it, or "". */
  oldDisplayName: string;
  firstName: string;
  lastName: string;
  email: string;
  dateCreated: number | '';
  /** This and the next two tokens are only set after a sign-in. */
  accessToken: string | undefined;
  sendBirdAccessToken: string | undefined;
  streamToken: string | undefined;
  permissions: Partial<PermissionObject>;
  photos: string[];
  mutualFacebookInterests: unknown[];
  blockedUserIds: string[];
  blockedByUserIds: string[];
  hiddenUserIds: string[];
  reportedPostIds: string[];
  supportedPostIds: string[];
  chatGroupActivities: ChatGroupActivity[];
  isOnline: boolean | undefined;
  isMatch: boolean | undefined;
  matchRequestSent: boolean | undefined;
  matchRequestReceived: boolean | undefined;
  matchPaused: boolean | undefined;
  /** Epoch milliseconds. */
  matchDate: number | string | undefined;
  matchDaysRemaining: number;
  settings: MemberSettings;
  /**
   * False if all questions are answered, otherwise undefined. In the signed-in member's record, the store replaces undefined by
   * true.
   */
  showMoreInfoButton: boolean | undefined;
};

/** A member's record from the back end, or a result of the member search. */
export type MemberSource = Partial<Omit<UserResponseObject, 'childStatus'>> & {
  childStatus?: boolean | null;
  dateCreated?: number;
  displayNameMigrated?: boolean;
  oldDisplayName?: string;
  msTypeName?: string;
  msTypeCode?: string;
  facebookLikes?: unknown[];
  bonusMatch?: boolean;
  /** Added by the store for matches. */
  dateMatched?: number | string;
};

type Option = { code: string; text: string };
/** Option lists that contain the texts of some answers. */
export type MemberOptions = { questionOptions?: Option[]; pathology2MenopauseOptions?: Option[] };

const DAY_MS = 86_400_000;

const getDisplayName = ({ displayName, firstName, lastName }: MemberSource) =>
  displayName || (firstName && lastName ? `${firstName} ${lastName.charAt(0)}.` : firstName);

/**
 * Returns the number of days until the match expires: negative for an expired match, and 0 without a date. The time since the match
 * is rounded to whole days, half days up.
 */
export const matchDaysRemaining = (dateMatched?: number | string): number =>
  dateMatched
    ? constants.TOTAL_MATCH_DAYS - Math.round((Date.now() - Number(dateMatched)) / DAY_MS)
    : 0;

/** Converts a member's record from the back end to the format of the app. */
export function convertQuorvaneUserData(
  source: MemberSource,
  options: MemberOptions,
): MemberProfile {
  const photos = [source.profilePic, ...(source.extraProfilePics ?? [])];

  const profile: MemberProfile = {
    id: source.userId,
    oauthId: source.oauthId || source.userId,
    displayName: getDisplayName(source),
    displayNameMigrated: source.displayNameMigrated,
    oldDisplayName: source.oldDisplayName || '',
    firstName: source.firstName || '',
    lastName: source.lastName || '',
    email: source.emailAddress || '',
    dateCreated: source.dateCreated || '',
    accessToken: source.accessToken || undefined,
    sendBirdAccessToken: source.sendBirdAccessToken,
    streamToken: source.streamToken,
    permissions: source.permissions ?? {},
    photos: photos.filter((photo): photo is string => Boolean(photo)),
    ...readAnswers(source, options),
    mutualFacebookInterests: source.facebookLikes ?? [],
    blockedUserIds: source.blockedUserIds ?? [],
    blockedByUserIds: source.blockedByUserIds ?? [],
    hiddenUserIds: source.hiddenUserIds ?? [],
    reportedPostIds: source.reportedPostIds ?? [],
    supportedPostIds: source.supportedPostIds ?? [],
    chatGroupActivities: source.chatGroupActivities ?? [],
    isOnline: source.online,
    isMatch: source.matched,
    matchRequestSent: source.matchRequestSent,
    matchRequestReceived: source.matchRequestReceived,
    matchPaused: source.matchPaused,
    matchDate: source.dateMatched,
    matchDaysRemaining: matchDaysRemaining(source.dateMatched),
    settings: {
      dailyMatch: source.dailyMatch,
      bonusMatch: source.bonusMatch ?? false,
      openToCommunity: source.openToCommunity ?? false,
      showLocation: source.showLocation ?? false,
    },
    showMoreInfoButton: undefined,
  };
  return isMoreInfoComplete(profile) ? { ...profile, showMoreInfoButton: false } : profile;
}
