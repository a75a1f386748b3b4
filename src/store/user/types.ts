import type {
  AvatarOption,
  ChatGroupActivity,
  ProfileOption,
  TokenData,
  UserResponseObject,
} from 'quorvane-mendra-core';
import type { MemberProfile } from '@/lib/memberRecords';
import type { ProfileAnswers } from '@/lib/profileAnswers';
import type { GroupChannel } from '../chat/types';
import type { UserSettings } from './settings';

export type { ChatGroupActivity, ProfileOption, UserSettings };

/** Option lists and other global settings from the back end. */
export interface LoginData {
  avatars?: AvatarOption[];
  discoverSponsor: { learn_more_copy: string; learn_more_url: string; sponsored_by_copy: string };
  personalityTypeOptions: ProfileOption[];
  altTherapyOptions: ProfileOption[];
  childAgeOptions: ProfileOption[];
  comorbidityOptions: ProfileOption[];
  conditionTestingOptions: ProfileOption[];
  countryOptions?: ProfileOption[];
  dietOptions: ProfileOption[];
  diseaseTypeOptions: ProfileOption[];
  genderOptions?: ProfileOption[];
  medicationOptions: ProfileOption[];
  msTypeOptions: ProfileOption[];
  pathologyOptions: ProfileOption[];
  pathology2MenopauseOptions: ProfileOption[];
  questionOptions: ProfileOption[];
  relationshipOptions: ProfileOption[];
  reportOptions?: ProfileOption[];
  subDiseaseType1Options: ProfileOption[];
  subDiseaseType2Options: ProfileOption[];
  symptomOptions: ProfileOption[];
  topicOptions: ProfileOption[];
  treatmentOptions?: ProfileOption[];
  triggerOptions: ProfileOption[];
  whoKnowsOptions: ProfileOption[];
  workStatusOptions: ProfileOption[];
  postToGroupsHintQuestion?: ProfileOption[];
  showAds: boolean;
  /** Whether `showAds` is the member's own setting. Otherwise, it is the default for all members. */
  hasOwnAdSetting?: boolean;
  /** `warnPeriod1` and `warnPeriod2` are stored, but not used by this app. */
  warnPeriod1: number;
  warnPeriod2: number;
}

/** The member of a match. `matchDate` and `matchDaysRemaining` are set if the back end knows the date of the match. */
export type MatchedMember = MemberProfile;

export interface MatchHistoryEntry {
  matchData?: { dateMatched?: number | string };
  userInfo: UserResponseObject;
}

/** A mention of the signed-in member by another member. */
export interface MentionRecord {
  messageId: string;
  mentioner: string;
  mentionee: string;
  status: 'unread' | 'read';
  dateMentioned: number | string;
  /** `dateMentioned` as displayed in the list. */
  date?: string;
}

export interface MentionsPage {
  mentionData?: MentionRecord[];
  pageToken?: string;
  unreadMentionCount?: number;
  /** Added by the app: whether `unreadMentionCount` replaces the stored number. */
  updateUnreadNotificationsCount?: boolean;
}

/** Fields of the signed-in member that aren't part of their profile. */
interface MemberAccount {
  /** Token for the legacy service. */
  accessToken: string;
  coreTokenData: TokenData;
  sendBirdAccessToken: string;
  streamToken: string;
  /** Only kept in memory, from sign-up or sign-in until the member is logged in. */
  password?: string;

  apnsToken: string;
  appleIdentityToken: string;
  /** Option lists and other global settings from the back end. Not related to authentication, despite the name. */
  auth: LoginData;
  deviceToken: string | null;
  deviceUuid: string;
  /** Newsletter choice during sign-up. */
  enableSubscriptionLetter: boolean;
  /** Number of conversations when the list was first loaded. */
  initialMessageCount: number | null;
  /** Whether the app restored the session at start-up, without a sign-in by the member. */
  isAutoLoggedIn: boolean;
  isLoggedIn: boolean;
  /** Whether the app has checked the notification permission in this session. */
  isPushPermissionKnown: boolean;
  matchHistory: MatchedMember[];
  /** The member's conversations. */
  messages: GroupChannel[];
  mixpanelDistinctId: string;
  /** Only notifications about mentions. */
  notifications: MentionRecord[];
  notificationsPageToken: string;
  /** Shown as a badge in the header. Comes from the feed service, see `updateUnseenNotificationCount`. */
  notificationsUnreadCount: number;
  oauthProvider: string;
  phoneNumber: string;
  /** Such as "US". */
  phoneNumberCountryCode: string;
  /** Such as "1". */
  phoneNumberCountryCodeNumber: string;
  phoneNumberVerificationCode?: string;
  phoneNumberVerificationId: string;
  phoneVerificationAccessToken: string;
  /** The icebreaker option that was selected last. The member's current question is in `question`. */
  questionText?: string;
  /** Newest first. */
  recentSearches: string[];
  settings: UserSettings;
  showMoreInfoButton: boolean;
}

/** The signed-in member. */
export type UserState = Omit<MemberProfile, keyof MemberAccount> & MemberAccount;

/** Any fields of the member's record, as written by screens and sign-in flows. */
export type UserFields = Partial<UserState>;

/** The fields that members can edit. Only these can have unsaved changes. */
export type ProfileEdits = Partial<
  ProfileAnswers &
    Pick<UserState, 'displayName' | 'firstName' | 'lastName' | 'photos' | 'questionText'>
>;

export type EmailAndPassword = { email: string; password: string };
export type SocialProfile = { id: string; email: string };
export type BasicProfile = Pick<
  UserState,
  | 'displayName'
  | 'firstName'
  | 'lastName'
  | 'location'
  | 'email'
  | 'birthDate'
  | 'gender'
  | 'genderCode'
  | 'genderText'
  | 'photos'
  | 'zipCode'
>;
export type Diagnosis = Pick<
  UserState,
  'yearDiagnosed' | 'monthDiagnosed' | 'msType' | 'msTypeCode' | 'whoKnows' | 'whoKnowsCode'
>;
export type IcebreakerQuestion = Pick<UserState, 'question' | 'questionText' | 'questionCode'>;
