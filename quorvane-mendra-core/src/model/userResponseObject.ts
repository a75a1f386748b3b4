import type { ChoiceFields } from './choices';
import type { ChatGroupActivity, CodeText, OauthProvider, RolePermissions } from './coreUser';
import type { ActivityStatus } from './statuses';

/** A member's role with what its badge needs. Without a badge there is only the code. */
export interface PermissionRole {
  code: string;
  hexColor?: string;
  badgeImageUrl?: string;
  imageHeight?: number;
  imageWidth?: number;
  showBadge?: true;
  title?: string;
}

/** What a member may do and have done to them, with the role that says so. */
export type PermissionObject = RolePermissions & {
  role: PermissionRole;
  roleName: string;
};

/** Only in the member's own record. */
export interface UserResponseOwn {
  /** Null for the members of a member list. */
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
  /** "" for a member without photos; absent for one of a member list. */
  profilePic?: string;
  extraProfilePics?: string[];
  oauthId?: string;
  oauthProvider?: OauthProvider;
  status?: ActivityStatus;
  permissions?: PermissionObject;
  /** Null for the members of a member list. */
  lastUpdated?: null;
}

/**
 * The answers to the profile questions. A code list and its text list go together, entry by entry;
 * an unanswered question leaves its fields out.
 */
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
  /** "1980-03-05"; "1980-3-5" or null for the members of a member list. */
  birthDate?: string | null;
  birthYear?: number;
  childStatus?: boolean;
  hasChildren?: boolean;
  /** The member's own icebreaker question. */
  question?: string;
  patientTypeCode?: string;
  patientTypeText?: string;
  /** Null when the member gave none; absent for the members of a member list. */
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

/** What only the members of a member list have. */
export interface UserResponseListAnswers {
  /** Null without a birth date. */
  age?: number | null;
  ageOptionTexts?: string[];
  whoKnowsTexts?: string[];
  diseaseTypeNames?: string[];
  workStatusTexts?: string[];
  questionTexts?: string[];
  relationshipStatusTexts?: string[];
  /** The member's own icebreaker question, else the chosen one. */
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

/** How the reading member and this one stand to each other. At most one of the flags is true. */
export interface UserResponseMatchState {
  matched: boolean;
  matchRequestDenied: boolean;
  matchRequestReceived: boolean;
  matchRequestSent: boolean;
  online?: boolean;
}

/** A member as one flat record. */
export interface UserResponseObject
  extends UserResponseIdentity, UserResponseProfile, UserResponseSettings, UserResponseMatchState {}
