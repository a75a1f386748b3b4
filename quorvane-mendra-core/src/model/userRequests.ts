import type { ChoiceCodes, ChoiceName } from './choices';
import type { OauthProvider } from './coreUser';
import type { WomensHealth } from './womensHealth';

/** Answer option in a request. The back end identifies options by `code`, so `_id` is always null. */
export interface CodeInput {
  code: string;
  _id: null;
}

/** Data of a profile form. Not sent as it is: `converters/userRequests` creates a `UserCreateInput` or `UserEditInput`. */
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
  /** Whether the member gets the newsletter. */
  enableSubscriptionLetter?: boolean | null;
  openToCommunity?: boolean | null;
  enablePushNotification?: boolean | null;
  showLocation?: boolean | null;

  // Menopause, pregnancy and receptor status, see `WomensHealth`.
  pathology2MenopauseStatus?: string | null;
  pregnancy?: boolean | null;
  pathology1Answered?: boolean | null;
  pathology1Er?: string | null;
  pathology1Pr?: string | null;
  pathology1Her2?: string | null;
}

/** Profile data for `createUserProfile` and `updateUserProfile`. Omitted fields stay unchanged. */
export interface UserRequest extends Partial<
  Omit<SaveUserRequest, 'enablePushNotification' | 'showLocation'>
> {
  appleToken?: string | null;
  bonusMatch?: boolean;
  /** Whether the member has children. */
  childStatus?: boolean | null;
  countryName?: string;
  displayNameMigrated?: boolean;
  /** All photos except the first: URLs of stored photos, base64 data of new ones. */
  extraProfilePics?: string[];
  gender?: string | null;
  genderText?: string | null;
  location?: string;
  mixpanelDistinctId?: string;
  msTypeCode?: string;
  oauthId?: string;
  /** The first photo, as a URL or base64 data. */
  profilePic?: string;
}

/** Answers in a `ProfileInput`. A single choice is a list with one entry, or null. */
export type OptionListInputs = Record<ChoiceName, (CodeInput | null)[] | null>;

/** Fields shared by `UserCreateInput` and `UserEditInput`. */
export interface ProfileInput extends OptionListInputs {
  /** Only in apps that ask the women's-health questions. */
  womensHealth?: WomensHealth;
  gender: CodeInput | null;
  /** ISO 8601 date and time in UTC. */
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
