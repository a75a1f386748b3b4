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

/** The back end's option lists, and what else it settles for everybody. */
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
  warnPeriod1: number;
  warnPeriod2: number;
}

/** `matchDate` and `matchDaysRemaining` of a match are always known, unless the back end has no date. */
export type MatchedMember = MemberProfile;

export interface MatchHistoryEntry {
  matchData?: { dateMatched?: number | string };
  userInfo: UserResponseObject;
}

/** Somebody mentioned the member. */
export interface MentionRecord {
  messageId: string;
  mentioner: string;
  mentionee: string;
  status: 'unread' | 'read';
  dateMentioned: number | string;
  /** When, as the list shows it. */
  date?: string;
}

export interface MentionsPage {
  mentionData?: MentionRecord[];
  pageToken?: string;
  unreadMentionCount?: number;
  updateUnreadNotificationsCount?: boolean;
}

/** What the app keeps of the member besides the profile. */
interface MemberAccount {
  /** The token of the legacy service. */
  accessToken: string;
  coreTokenData: TokenData;
  sendBirdAccessToken: string;
  streamToken: string;
  /** In memory only, from sign-up or sign-in until the member is logged in. */
  password?: string;

  apnsToken: string;
  appleIdentityToken: string;
  auth: LoginData;
  deviceToken: string | null;
  deviceUuid: string;
  /** The newsletter choice of sign-up. */
  enableSubscriptionLetter: boolean;
  /** How many conversations there were when the list was first known. */
  initialMessageCount: number | null;
  /** Signed in again by the app itself. */
  isAutoLoggedIn: boolean;
  isLoggedIn: boolean;
  /** Whether the app has looked in this session what the phone allows. */
  isPushPermissionKnown: boolean;
  matchHistory: MatchedMember[];
  messages: GroupChannel[];
  mixpanelDistinctId: string;
  notifications: MentionRecord[];
  notificationsPageToken: string;
  notificationsUnreadCount: number;
  oauthProvider: string;
  phoneNumber: string;
  phoneNumberCountryCode: string;
  phoneNumberCountryCodeNumber: string;
  phoneNumberVerificationCode?: string;
  phoneNumberVerificationId: string;
  phoneVerificationAccessToken: string;
  questionText?: string;
  /** Newest first. */
  recentSearches: string[];
  settings: UserSettings;
  showMoreInfoButton: boolean;
}

/** The signed-in member. */
export type UserState = Omit<MemberProfile, keyof MemberAccount> & MemberAccount;

/** Some fields of the member's record, as screens and sign-in flows write them. */
export type UserFields = Partial<UserState>;

/** What members tell of themselves. Nothing else of the record waits beside it to be saved. */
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
export type IcebreakerAnswer = Pick<UserState, 'question' | 'questionText' | 'questionCode'>;
