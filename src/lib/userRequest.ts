import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { calendarDate } from './dates';
import type { CodeMap, MemberProfile } from './memberRecords';

/** The member's own record: the profile and what only sign-up knows. */
export type RequestSource = Partial<MemberProfile> & {
  photos: string[];
  password?: string;
  phoneNumber?: string;
  phoneNumberCountryCodeNumber?: string;
  appleIdentityToken?: string;
  mixpanelDistinctId?: string;
  enableSubscriptionLetter?: boolean;
  deviceUuid?: string;
};

const codesOf = (map: CodeMap = {}): string[] =>
  Object.keys(map).sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase()));

function therapyCode({ altTherapy, altTherapyCode }: RequestSource): string | undefined {
  if (altTherapy === true) return altTherapyCode;
  return altTherapy === false ? constants.NONE_OPTION : '';
}

/** An open question is left out: to the back end, null says that the member is not diagnosed yet. */
function diagnosisOf({ yearDiagnosed, monthDiagnosed }: RequestSource) {
  if (yearDiagnosed === null) return { yearDiagnosed, monthDiagnosed: 0 };
  const year = Number.parseInt(yearDiagnosed ?? '', 10);
  return Number.isNaN(year) ? {} : { yearDiagnosed: year, monthDiagnosed: Number(monthDiagnosed) };
}

/** What isn't in the member's record as the back end takes it. */
type Sent = {
  /** Each as an address or as base64, the main one first. */
  photos: string[];
  deviceToken: string | null;
};

/** The member's record in the form in which the back end updates profiles. */
export function toUserRequest(user: RequestSource, { photos, deviceToken }: Sent) {
  const [profilePic = '', ...others] = photos;
  return {
    aboutMe: user.aboutMe || null,
    ageOptionCode: user.childrenAgeCode,
    additionalTherapyCode: therapyCode(user),
    birthDate: calendarDate(user.birthDate ?? ''),
    childStatus: user.hasChildren,
    comorbidityCodeList: codesOf(user.comorbidities),
    conditionTestCodeList: codesOf(user.conditionTestings),
    countryCode: user.countryCode || constants.US_COUNTRY_CODE,
    countryName: user.countryName || constants.US_COUNTRY_NAME,
    customTriggerText: user.customTrigger,
    deviceToken,
    deviceUuid: user.deviceUuid,
    deviceType: isAndroid ? 'android' : 'ios',
    diseaseTypeCode: user.diseaseTypeCode,
    displayName: user.displayName,
    displayNameMigrated: false,
    dietCodeList: codesOf(user.diets),
    emailAddress: user.email,
    extraProfilePics: others.filter(Boolean),
    firstName: user.firstName,
    lastName: user.lastName,
    gender: user.gender?.toLowerCase() || null,
    genderCode: user.genderCode || null,
    genderText: user.genderText || null,
    location: user.location,
    medicationCodeList: codesOf(user.selectedMedications),
    mixpanelDistinctId: user.mixpanelDistinctId,
    msTypeCode: user.msTypeCode,
    oauthId: user.oauthId,
    // Empty until the question was answered.
    pathology1Answered: user.pathology1Answered === '' ? undefined : user.pathology1Answered,
    pathology1Er: user.pathology1Er,
    pathology1Her2: user.pathology1Her2,
    pathology1Pr: user.pathology1Pr,
    pathology2MenopauseStatus: user.pathology2MenopauseStatusCode,
    personalityTypeCodeList: codesOf(user.personalityType),
    pregnancy: user.pregnantNow,
    profilePic,
    questionCode: user.questionCode,
    questionText: user.question,
    relationshipStatusCode: user.relationshipStatusCode,
    severity: user.severity,
    subDiseaseType1CodeList: codesOf(user.subDiseaseType1),
    subDiseaseType2CodeList: codesOf(user.subDiseaseType2),
    symptomCodeList: codesOf(user.selectedSymptoms),
    treatmentCode: user.treatmentCode,
    triggerCodeList: codesOf(user.triggers),
    topicsCodeList: codesOf(user.topics),
    whoKnowsCode: user.whoKnowsCode,
    workStatusCode: user.workStatusCode,
    ...diagnosisOf(user),
    zipCode: user.zipCode,
  };
}

/** What only a sign-up knows. An update would replace it by what the app starts with. */
export const toAccountRequest = (user: RequestSource) => ({
  appleToken: user.appleIdentityToken || null,
  countryDialingCode: user.phoneNumberCountryCodeNumber || '',
  enableSubscriptionLetter: user.enableSubscriptionLetter,
  password1: user.password,
  phoneNumber: user.phoneNumber || '',
});

export type UserRequest = ReturnType<typeof toUserRequest>;
