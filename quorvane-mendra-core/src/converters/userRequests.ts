/*
 * Turns the flat form that the apps fill in into the nested input of the back end. Both exported
 * converters start from the same profile part, built by `profileInputOf`, which gathers the option
 * lists, the birth date and, for one app, the women's-health answers. Account creation then adds
 * the sign-in data, settings with defaults and device data, while an edit adds only the zip code
 * and severity. The tables `singleChoices` and `multipleChoices` drive the option mapping, so a
 * question listed there needs no code here.
 */
import {
  AppName,
  multipleChoices,
  singleChoices,
  type CodeInput,
  type OauthProvider,
  type OptionListInputs,
  type ProfileInput,
  type SaveUserRequest,
  type UserCreateInput,
  type UserEditInput,
} from '../model';
import { isDate } from '../utils';

/**
 * An empty, null or undefined code gives null, so an unanswered question never sends an option
 * with an empty code.
 */
export const createCodeInput = (code?: string | null): CodeInput | null =>
  code ? { code, _id: null } : null;

const womensHealthOf = (form: SaveUserRequest): Pick<ProfileInput, 'womensHealth'> => ({
  womensHealth: {
    menopausal: form.pathology2MenopauseStatus,
    pregnant: form.pregnancy,
    pathology: {
      answered: form.pathology1Answered,
      er: form.pathology1Er,
      her2: form.pathology1Her2,
      pr: form.pathology1Pr,
    },
  },
});

const birthDateOf = ({ birthDate }: SaveUserRequest): string | null => {
  // A date without a time is read as midnight UTC, so '1980-07-04' becomes
  // '1980-07-04T00:00:00.000Z' in every time zone.
  const date = birthDate ? new Date(birthDate) : null;
  // The check also has to reject unparseable dates such as 'soon', because `toISOString` throws on
  // an invalid date.
  return isDate(date) ? date.toISOString() : null;
};

const optionListsOf = (form: SaveUserRequest): OptionListInputs => {
  const single = Object.entries(singleChoices).map(([list, { code }]) => {
    const chosen = createCodeInput(form[code]);
    // The back end takes a list even for a single choice: 'vdr-ii' becomes a list of one option,
    // and no answer becomes null instead of an empty list.
    return [list, chosen && [chosen]];
  });
  // Empty codes become null entries and are not dropped, so each list keeps its length and order.
  const multiple = Object.entries(multipleChoices).map(([list, { codes }]) => [
    list,
    form[codes].map(createCodeInput),
  ]);
  return Object.fromEntries([...single, ...multiple]);
};

/**
 * When the app name doesn't match, the first spread receives false and adds nothing, so
 * `womensHealth` is absent. The comparison is case-sensitive and expects the lower-case code.
 */
const profileInputOf = (form: SaveUserRequest, appName: string): ProfileInput => ({
  ...(appName === AppName.VDR && womensHealthOf(form)),
  gender: createCodeInput(form.genderCode),
  birthDate: birthDateOf(form),
  aboutMe: form.aboutMe || null,
  username: form.displayName,
  firstName: form.firstName,
  lastName: form.lastName,
  customTriggerText: form.customTriggerText,
  customIcebreakerQuestionText: form.questionText,
  yearDiagnosed: form.yearDiagnosed,
  monthDiagnosed: form.monthDiagnosed,
  ...optionListsOf(form),
  locationInfo: { countryCode: form.countryCode, zipCode: form.zipCode },
});

/** Converts a sign-up form to the request that creates an account. */
export const createUserRequestFromSaveUserRequest = (
  form: SaveUserRequest,
  oauthProvider: OauthProvider,
  externalId: string | null | undefined,
  externalToken: string | null | undefined,
  appDetails: { appName: string; appVersion?: string },
): UserCreateInput => ({
  ...profileInputOf(form, appDetails.appName),
  oauthProvider,
  externalId,
  externalToken,
  appVersion: appDetails.appVersion,
  enableDailyMatch: form.dailyMatch ?? true,
  subscribedToNewsletter: form.enableSubscriptionLetter ?? true,
  openToCommunity: form.openToCommunity ?? true,
  pushEnabledForGroupsMarketing: form.enablePushNotification ?? true,
  showLocation: form.showLocation ?? false,
  emailEnabledForGroupsMarketing: form.enableSubscriptionLetter ?? true,
  pushEnabledForNewsAndTips: form.enablePushNotification ?? true,
  emailAddress: form.emailAddress,
  password: form.password1,
  phoneNumber: form.phoneNumber,
  countryDialingCode: form.countryDialingCode,
  osType: form.deviceType,
  deviceId: form.deviceUuid,
  pushToken: form.deviceToken,
  apnsToken: form.apnsToken,
});

/** Converts a profile form to the request that edits a profile. */
export const editUserRequest = (form: SaveUserRequest, appName: string): UserEditInput => ({
  ...profileInputOf(form, appName),
  zipCode: form.zipCode,
  severity: form.severity,
});
