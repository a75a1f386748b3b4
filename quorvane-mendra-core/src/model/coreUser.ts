import type { ChoiceName } from './choices';
import type { Image } from './image';
import type { UserPermissionName } from './permissions';
import type { MatchRequestUiStatus } from './statuses';
import type { WomensHealth } from './womensHealth';

/** Who vouches for a member's sign-in. */
export const OauthProvider = {
  GOOGLE_PROVIDER: 'google',
  FACEBOOK_PROVIDER: 'facebook',
  APPLE_PROVIDER: 'apple',
  /** The family's own accounts. */
  QUORVANE_PROVIDER: 'quorvane',
} as const;
export type OauthProvider = (typeof OauthProvider)[keyof typeof OauthProvider];

/** One chosen option of a profile question. */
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
  externalId?: string;
  oauthProvider?: OauthProvider;
  /** The verified phone number, when there is one. */
  countryDialingCode?: string;
  phoneNumber?: string;
  role?: UserRole | null;
  blockStatus?: {
    /** The members whom this member blocked. */
    blockedByMe: string[];
    /** The members who blocked this member. */
    blockedMe: string[];
  } | null;
  reportStatus?: {
    reportedPosts: string[];
    /** The posts for whose authors this member asked support. */
    supportedPosts: string[];
  } | null;
  chatGroupActivities?: ChatGroupActivity[];
  /** The members whose posts this member hid. */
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

/** The profile questions that are answered with options. A single choice is the first entry. */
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
  /** Form-encoded: "+" for a blank, "%" escapes. */
  customTriggerText?: string | null;
  womensHealth?: WomensHealth | null;
  online?: boolean;
  matchRequestStatus?: MatchRequestUiStatus | null;
}

/** What a sign-in hands out. Times of expiry are epoch milliseconds. */
export interface SignInTokens {
  accessToken: string;
  accessTokenExpirationTime: number;
  refreshToken: string;
  refreshTokenExpirationTime: number;
  sendbirdToken: string;
  streamToken: string;
}

/** A member as the back end keeps them. */
export interface CoreUser extends Partial<SignInTokens> {
  _id: string;
  userAccount: UserAccount;
  userProfile: UserProfile;
  /** Known after a sign-in and in the member's own record. */
  adsEnabled?: boolean;
  /** After a sign-in: go on without phone code or passkey. */
  proxyLogin?: boolean;
}

/** The answer to a sign-in. */
export type SignedInUser = CoreUser & SignInTokens;

/** A member in the lists of members: the profile with its options' texts, and no account. */
export interface HydratedUserProfile extends UserProfile {
  _id: string;
  dependentOptions: CodeText[];
  diseaseTypes: CodeText[];
  icebreakerQuestions: CodeText[];
  relationshipStatuses: CodeText[];
  disclosureStatuses: CodeText[];
  employmentStatuses: CodeText[];
}
