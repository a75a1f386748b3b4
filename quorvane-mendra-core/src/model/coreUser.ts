import type { ChoiceName } from './choices';
import type { Image } from './image';
import type { UserPermissionName } from './permissions';
import type { MatchRequestUiStatus } from './statuses';
import type { WomensHealth } from './womensHealth';

/** Identity providers for signing in. */
export const OauthProvider = {
  GOOGLE_PROVIDER: 'google',
  FACEBOOK_PROVIDER: 'facebook',
  APPLE_PROVIDER: 'apple',
  /** Account with e-mail address and password. */
  QUORVANE_PROVIDER: 'quorvane',
} as const;
export type OauthProvider = (typeof OauthProvider)[keyof typeof OauthProvider];

/** Chosen option of a profile question. */
export interface CodeText {
  _id: string;
  code: string;
  text: string;
}

export interface UserRoleBadge {
  text: string;
  hexColor: string;
  imageHeight: number;
  imageWidth: number;
  image?: Pick<Image, 'url'>;
}

export type RolePermissions = Partial<Record<UserPermissionName, boolean>>;

export interface UserRole {
  /** One of `UserRoleNames`, or the guide role of an app. */
  code: string;
  badge?: UserRoleBadge | null;
  permissions?: RolePermissions;
}

/** A member's last visit to a group. */
export interface ChatGroupActivity {
  chatGroupId: string;
  /** Epoch milliseconds. */
  lastViewed: number;
}

export interface UserAccountSettings {
  enableDailyMatch?: boolean;
  subscribedToNewsletter?: boolean;
  openToCommunity?: boolean;
  pushEnabledForGroupsMarketing?: boolean;
  emailEnabledForGroupsMarketing?: boolean;
  pushEnabledForNewsAndTips?: boolean;
  showLocation?: boolean;
}

export interface UserAccount {
  emailAddress?: string;
  /** The account's id at the sign-in provider. */
  externalId?: string;
  oauthProvider?: OauthProvider;
  /** Dialing code and number of the member's verified phone, if any. */
  countryDialingCode?: string;
  phoneNumber?: string;
  role?: UserRole | null;
  blockStatus?: {
    /** Members whom this member blocked. */
    blockedByMe: string[];
    /** Members who blocked this member. */
    blockedMe: string[];
  } | null;
  reportStatus?: {
    reportedPosts: string[];
    /** Posts for whose authors this member requested support. */
    supportedPosts: string[];
  } | null;
  chatGroupActivities?: ChatGroupActivity[];
  /** Members whose posts this member hid. */
  hiddenUserIds?: string[];
  settings?: UserAccountSettings | null;
  matching?: { dailyMatchPaused?: boolean } | null;
}

export interface LocationInfo {
  /** The town. */
  location?: string;
  state?: string;
  countryCode?: string;
  countryName?: string;
  geoCode?: string;
  zipCode?: string;
}

/** Answers to the profile questions with options. For single choices, only the first entry counts. */
export interface ProfileOptionLists extends Partial<Record<ChoiceName, CodeText[]>> {
  patientTypes?: CodeText[];
}

export interface UserProfile extends ProfileOptionLists {
  /** The display name. */
  username: string;
  /** In display order. */
  profilePhotos?: Pick<Image, 'url'>[];
  firstName?: string;
  lastName?: string;
  gender?: CodeText | null;
  locationInfo?: LocationInfo | null;
  /** Null: not diagnosed yet. */
  yearDiagnosed?: number | null;
  /** 1 to 12. */
  monthDiagnosed?: number;
  birthDate?: string | Date | null;
  aboutMe?: string | null;
  severity?: number;
  customIcebreakerQuestionText?: string | null;
  /** Form-encoded: "+" for spaces, "%" escapes. */
  customTriggerText?: string | null;
  womensHealth?: WomensHealth | null;
  online?: boolean;
  matchRequestStatus?: MatchRequestUiStatus | null;
}

/** Tokens returned by a sign-in. Expiration times are epoch milliseconds. */
export interface SignInTokens {
  accessToken: string;
  accessTokenExpirationTime: number;
  refreshToken: string;
  refreshTokenExpirationTime: number;
  sendbirdToken: string;
  streamToken: string;
}

/** Member record of the back end. */
export interface CoreUser extends Partial<SignInTokens> {
  _id: string;
  userAccount: UserAccount;
  userProfile: UserProfile;
  /** Only in sign-in responses and in the member's own record. */
  adsEnabled?: boolean;
  /** Only in sign-in responses: whether to skip the second factor (phone code or passkey). */
  proxyLogin?: boolean;
}

/** Response to a sign-in. */
export type SignedInUser = CoreUser & SignInTokens;

/** Entry of a member list: the profile with the texts of its options, without the account. */
export interface HydratedUserProfile extends UserProfile {
  _id: string;
  dependentOptions: CodeText[];
  diseaseTypes: CodeText[];
  icebreakerQuestions: CodeText[];
  relationshipStatuses: CodeText[];
  disclosureStatuses: CodeText[];
  employmentStatuses: CodeText[];
}
