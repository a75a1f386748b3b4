import { getBase64Data } from '@/platform/photos/photoData';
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

/** The phone's push token, from whoever looks after pushes. */
let getDeviceToken: () => Promise<string | null> = async () => null;
export function setDeviceTokenSource(source: typeof getDeviceToken): void {
  getDeviceToken = source;
}

const codesOf = (map: CodeMap = {}): string[] =>
  Object.keys(map).sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase()));

const isOnServer = (photo: string) => /https?:\/\//.test(photo);
const pictureOf = async (photo: string) => (isOnServer(photo) ? photo : getBase64Data(photo));

function therapyCode({ altTherapy, altTherapyCode }: RequestSource): string | undefined {
  if (altTherapy === true) return altTherapyCode;
  return altTherapy === false ? constants.NONE_OPTION : '';
}

function wholeNumber(text?: string): number | null {
  const number = Number.parseInt(text ?? '', 10);
  return Number.isNaN(number) ? null : number;
}

/** The member's record in the form in which the back end creates and updates profiles. */
export async function convertUserToQuorvaneData(user: RequestSource) {
  const [profilePic = '', ...others] = await Promise.all(user.photos.map(pictureOf));
  return {
    aboutMe: user.aboutMe || null,
    ageOptionCode: user.childrenAgeCode,
    appleToken: user.appleIdentityToken || null,
    additionalTherapyCode: therapyCode(user),
    birthDate: calendarDate(user.birthDate ?? ''),
    childStatus: user.hasChildren,
    comorbidityCodeList: codesOf(user.comorbidities),
    conditionTestCodeList: codesOf(user.conditionTestings),
    countryCode: user.countryCode || constants.US_COUNTRY_CODE,
    countryName: user.countryName || constants.US_COUNTRY_NAME,
    countryDialingCode: user.phoneNumberCountryCodeNumber || '',
    customTriggerText: user.customTrigger,
    deviceToken: await getDeviceToken(),
    deviceUuid: user.deviceUuid,
    deviceType: isAndroid ? 'android' : 'ios',
    diseaseTypeCode: user.diseaseTypeCode,
    displayName: user.displayName,
    displayNameMigrated: false,
    dietCodeList: codesOf(user.diets),
    emailAddress: user.email,
    enableSubscriptionLetter: user.enableSubscriptionLetter,
    extraProfilePics: others.filter(Boolean),
    firstName: user.firstName,
    lastName: user.lastName,
    gender: user.gender?.toLowerCase() || null,
    genderCode: user.genderCode || null,
    genderText: user.genderText || null,
    location: user.location,
    medicationCodeList: codesOf(user.selectedMedications),
    mixpanelDistinctId: user.mixpanelDistinctId,
    monthDiagnosed: Number(user.monthDiagnosed),
    msTypeCode: user.msTypeCode,
    oauthId: user.oauthId,
    pathology1Answered: user.pathology1Answered,
    pathology1Er: user.pathology1Er,
    pathology1Her2: user.pathology1Her2,
    pathology1Pr: user.pathology1Pr,
    pathology2MenopauseStatus: user.pathology2MenopauseStatusCode,
    password1: user.password,
    personalityTypeCodeList: codesOf(user.personalityType),
    phoneNumber: user.phoneNumber || '',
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
    yearDiagnosed: wholeNumber(user.yearDiagnosed),
    zipCode: user.zipCode,
  };
}

export type UserRequest = Awaited<ReturnType<typeof convertUserToQuorvaneData>>;
