import type { ChoiceFields } from './choices';
import type { ChatGroupActivity, CodeText, OauthProvider, RolePermissions } from './coreUser';
import type { ActivityStatus } from './statuses';

/** A member's role with its badge. Roles without a badge only have a code. */
export interface PermissionRole {
  code: string;
  hexColor?: string;
  badgeImageUrl?: string;
  imageHeight?: number;
  imageWidth?: number;
  showBadge?: true;
  title?: string;
}

/** A member's permission flags, and the role that grants them. */
export type PermissionObject = RolePermissions & {
  role: PermissionRole;
  roleName: string;
};

/** Private fields of the member's own record. Records of other members omit them. */
export interface UserResponseOwn {
  /** In member lists, null instead of missing. */
  emailAddress?: string | null;
  updateInSendBird?: boolean;
  accessToken?: string;
  accessTokenExpirationTime?: number;
  sendBirdAccessToken?: string;
  streamToken?: string;
  blockedUserIds?: string[];
  blockedByUserIds?: string[];
  reportedPostIds?: string[];
  supportedPostIds?: string[];
  chatGroupActivities?: ChatGroupActivity[];
  hiddenUserIds?: string[];
}

export interface UserResponseIdentity extends UserResponseOwn {
  id: string;
  userId: string;
  displayName: string;
  analyticsId?: string;
  /** "" if the member has no photo. In member lists the field is missing instead. */
  profilePic?: string;
  extraProfilePics?: string[];
  oauthId?: string;
  oauthProvider?: OauthProvider;
  status?: ActivityStatus;
  permissions?: PermissionObject;
  /** Null in member lists. */
  lastUpdated?: null;
}

/** Answers to the profile questions. Lists of codes and texts have the same order. Unanswered questions are missing. */
export interface UserResponseAnswers extends ChoiceFields {
  gender?: string;
  genderCode?: string;
  genderText?: string;
  /** The town. */
  location?: string;
  state?: string;
  countryCode?: string;
  countryName?: string;
  /** Null: not diagnosed yet. */
  yearDiagnosed?: number | null;
  /** 1 to 12. */
  monthDiagnosed?: number;
  /** "1980-03-05". In member lists "1980-3-5" or null. */
  birthDate?: string | null;
  birthYear?: number;
  /** Whether the member has children. Always equal to `hasChildren`. */
  childStatus?: boolean;
  hasChildren?: boolean;
  /** The member's own icebreaker question. */
  question?: string;
  patientTypeCode?: string;
  patientTypeText?: string;
  /** Null if the member gave none. Missing in member lists. */
  customTriggerText?: string | null;
  aboutMe?: string | null;
  severity?: number;

  // Only in the member's own record.
  firstName?: string;
  lastName?: string;
  lastNameInitial?: string;
  geoCode?: string;
  zipCode?: string;

  // Only in apps that ask the women's-health questions.
  pathology2MenopauseStatus?: string | null;
  pregnancy?: boolean | null;
  pathology1Answered?: boolean | null;
  pathology1Er?: string | null;
  pathology1Pr?: string | null;
  pathology1Her2?: string | null;
}

/** Fields that only exist in member lists. */
export interface UserResponseListAnswers {
  /** Null without a birth date. */
  age?: number | null;
  ageOptionTexts?: string[];
  whoKnowsTexts?: string[];
  diseaseTypeNames?: string[];
  workStatusTexts?: string[];
  questionTexts?: string[];
  relationshipStatusTexts?: string[];
  /** The icebreaker question: a string if the member wrote it, or else the option that they chose. */
  setQuestion?: string | CodeText;
  setQuestionCode?: string | null;
}

export type UserResponseProfile = UserResponseAnswers & UserResponseListAnswers;

export interface UserResponseSettings {
  dailyMatch?: boolean;
  enableSubscriptionLetter?: boolean;
  matchPaused?: boolean;
  openToCommunity?: boolean;
  pushEnabledForGroupsMarketing?: boolean;
  pushEnabledForNewsAndTips?: boolean;
  showLocation?: boolean;
}

/** Match state between the signed-in member and the member in this record. At most one of the match flags is true. */
export interface UserResponseMatchState {
  matched: boolean;
  matchRequestDenied: boolean;
  matchRequestReceived: boolean;
  matchRequestSent: boolean;
  online?: boolean;
}

/** Flat record of a member. */
export interface UserResponseObject
  extends UserResponseIdentity, UserResponseProfile, UserResponseSettings, UserResponseMatchState {}
