import type { ChoiceCodes, ChoiceName } from './choices';
import type { OauthProvider } from './coreUser';
import type { WomensHealth } from './womensHealth';

/** A reference to one option inside a request. */
export interface CodeInput {
  code: string;
  _id: null;
}

/** A profile form, flat. */
export interface SaveUserRequest extends ChoiceCodes {
  displayName?: string;
  firstName?: string;
  lastName?: string;
  emailAddress?: string;
  password1?: string;
  phoneNumber?: string;
  countryDialingCode?: string;
  deviceType?: string;
  deviceUuid?: string;
  deviceToken?: string | null;
  apnsToken?: string | null;
  birthDate?: string | null;
  genderCode?: string | null;
  aboutMe?: string | null;
  customTriggerText?: string | null;
  /** The member's own icebreaker question. */
  questionText?: string | null;
  yearDiagnosed?: number | null;
  monthDiagnosed?: number | null;
  zipCode?: string | null;
  countryCode?: string | null;
  severity?: number | null;

  dailyMatch?: boolean | null;
  enableSubscriptionLetter?: boolean | null;
  openToCommunity?: boolean | null;
  enablePushNotification?: boolean | null;
  showLocation?: boolean | null;

  pathology2MenopauseStatus?: string | null;
  pregnancy?: boolean | null;
  pathology1Answered?: boolean | null;
  pathology1Er?: string | null;
  pathology1Pr?: string | null;
  pathology1Her2?: string | null;
}

/**
 * A member's profile as `createUserProfile` and `updateUserProfile` take it. What a request leaves out stays as it is.
 */
export interface UserRequest extends Partial<
  Omit<SaveUserRequest, 'enablePushNotification' | 'showLocation'>
> {
  appleToken?: string | null;
  bonusMatch?: boolean;
  childStatus?: boolean | null;
  countryName?: string;
  displayNameMigrated?: boolean;
  /** The photos behind the first, each as its address or, when it is new, as base64. */
  extraProfilePics?: string[];
  gender?: string | null;
  genderText?: string | null;
  location?: string;
  mixpanelDistinctId?: string;
  msTypeCode?: string;
  oauthId?: string;
  profilePic?: string;
}

/** The answers as the back end takes them. A single choice is a list of one, or null. */
export type OptionListInputs = Record<ChoiceName, (CodeInput | null)[] | null>;

/** What the requests to create and to edit a profile have in common. */
export interface ProfileInput extends OptionListInputs {
  /** Only in apps that ask the women's-health questions. */
  womensHealth?: WomensHealth;
  gender: CodeInput | null;
  /** An ISO 8601 date-time in UTC. */
  birthDate: string | null;
  aboutMe: string | null;
  username?: string;
  firstName?: string;
  lastName?: string;
  customTriggerText?: string | null;
  customIcebreakerQuestionText?: string | null;
  yearDiagnosed?: number | null;
  monthDiagnosed?: number | null;
  locationInfo: { countryCode?: string | null; zipCode?: string | null };
}

export interface UserCreateInput extends ProfileInput {
  oauthProvider: OauthProvider;
  externalId?: string | null;
  externalToken?: string | null;
  appVersion?: string;
  enableDailyMatch: boolean;
  subscribedToNewsletter: boolean;
  openToCommunity: boolean;
  pushEnabledForGroupsMarketing: boolean;
  showLocation: boolean;
  emailEnabledForGroupsMarketing: boolean;
  pushEnabledForNewsAndTips: boolean;
  emailAddress?: string;
  password?: string;
  phoneNumber?: string;
  countryDialingCode?: string;
  osType?: string;
  deviceId?: string;
  pushToken?: string | null;
  apnsToken?: string | null;
}

export interface UserEditInput extends ProfileInput {
  zipCode?: string | null;
  severity?: number | null;
}
