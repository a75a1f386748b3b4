import { PixelRatio } from 'react-native';
import { toIsoDate, dateStringToDateObject, getAgeFromDate } from '@/lib/dates';
import type { MemberProfile } from '@/lib/memberRecords';
import { ucfirst } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { UserState } from '@/store';

/** A member's properties in analytics. */
export type UserProfileProperties = Record<string, string | number | boolean | null | undefined>;
type Member = UserState | MemberProfile;
type SelectedOptions = Record<string, unknown> | undefined;

const NOT_PROVIDED = 'Not Provided';
const STAFF_EMAIL_DOMAIN = '@quorvane.com';

let themeName = '';

/**
 * Sets the property `ThemeSelected`, not the app's theme. This edition doesn't call it, so the property is "Not Provided". Other
 * apps of the family, which share this code, may call it.
 */
export function setTheme(name: string): void {
  themeName = name;
}

/** Returns one property for each selected option. */
const toFlags = (name: string, options: SelectedOptions): UserProfileProperties =>
  Object.fromEntries(Object.keys(options ?? {}).map((code) => [`${name}:${code}`, true]));

/** Converts the answer to a yes/no question. Returns undefined if there is none. */
const toBoolean = (answer: unknown): boolean | undefined =>
  answer ? true : answer === false ? false : undefined;

/** Returns null without a birth date, and "" if the date is invalid. */
function ageOf({ birthDate }: Member): number | '' | null {
  if (!birthDate) return null;
  const age = getAgeFromDate(dateStringToDateObject(toIsoDate(birthDate) ?? birthDate));
  return Number.isNaN(age) ? '' : age;
}

function diagnosedDateOf({ monthDiagnosed, yearDiagnosed }: Member): string {
  if (monthDiagnosed) return `${monthDiagnosed}/${yearDiagnosed}`;
  return yearDiagnosed || NOT_PROVIDED;
}

const getPhotoAndAgeProperties = (member: Member): UserProfileProperties => {
  const [photo] = member.photos;
  const hasPhoto = photo ? !photo.includes('avatar') : null; // ready-made avatars don't count
  return {
    registered: Boolean(member.oauthId),
    PhotoUploaded: hasPhoto,
    PhotoCount: hasPhoto ? member.photos.length : 0,
    Gender: member.genderCode?.trim() || null,
    Age: ageOf(member),
  };
};

const getRemainingProperties = (member: Member): UserProfileProperties => ({
  LocationCountry: member.countryName.trim(),
  LocationPostalCode: member.zipCode || NOT_PROVIDED,
  DiagnosedDate: diagnosedDateOf(member),
  DiseaseType: member.diseaseTypeCode || NOT_PROVIDED,
  Severity: member.severity,
  WhoKnows: member.whoKnowsCode || NOT_PROVIDED,
  IceBreaker: member.questionCode,
  RelationshipStatus: member.relationshipStatusCode || NOT_PROVIDED,
  Children: toBoolean(member.hasChildren) ?? NOT_PROVIDED,
  ChildrenAge: member.childrenAgeCode || NOT_PROVIDED,
  WorkStatus: member.workStatusCode || NOT_PROVIDED,
  QuorvaneUser: Boolean(member.email?.includes(STAFF_EMAIL_DOMAIN)),
  UserID: member.oauthId,
  UserRole: member.permissions?.roleName ?? null,
});

const emptyPhotoAndAgeProperties: UserProfileProperties = {
  registered: false,
  PhotoUploaded: null,
  PhotoCount: 0,
  Gender: null,
  Age: null,
};
const emptyRemainingProperties: UserProfileProperties = {
  LocationCountry: null,
  LocationPostalCode: null,
  DiagnosedDate: null,
  DiseaseType: null,
  Severity: null,
  WhoKnows: null,
  IceBreaker: null,
  RelationshipStatus: null,
  Children: null,
  ChildrenAge: null,
  WorkStatus: null,
  QuorvaneUser: false,
  UserID: null,
  UserRole: null,
};

export async function getBaseUserProfileProperties(
  member?: Member | null,
): Promise<UserProfileProperties> {
  const fontScale = PixelRatio.getFontScale();
  return {
    ...(member ? getPhotoAndAgeProperties(member) : emptyPhotoAndAgeProperties),
    FontSizeIncreased: fontScale > 1,
    FontScale: fontScale ? fontScale.toFixed(2) : NOT_PROVIDED,
    ...(member ? getRemainingProperties(member) : emptyRemainingProperties),
    ThemeSelected: ucfirst(themeName) || NOT_PROVIDED,
    ...toFlags('Trigger', member?.triggers),
    ...toFlags('Diet', member?.diets),
    ...toFlags('Comorbidity', member?.comorbidities),
    ...toFlags('ConditionTesting', member?.conditionTestings),
    ...toFlags('SubDiseaseT1', member?.subDiseaseType1),
    ...toFlags('SubDiseaseT2', member?.subDiseaseType2),
    [analyticsEvents.PROFILE.ABOUT_ME]: Boolean(member?.aboutMe),
    [analyticsEvents.ONBOARDING.ACCOUNT_CREATION_COMPLETE]: Boolean(member?.oauthId),
  };
}

/**
 * Adds answers about breast cancer, the condition of this edition (code name: RIZozav). Leaves out missing answers, except for
 * `Pregnant`: it is "Not Provided" without an answer, and null without a member.
 */
export function appendRIZozavProperties(
  member: Member | null | undefined,
  properties: UserProfileProperties,
): void {
  if (!member) {
    properties.Pregnant = null;
    return;
  }
  const answeredProperties: UserProfileProperties = {
    AltTherapy: member.altTherapyText.length > 0 ? member.altTherapyText : undefined,
    PathologyAnswered: toBoolean(member.pathology1Answered),
    PathologyER: member.pathology1Er || undefined,
    PathologyPR: member.pathology1Pr || undefined,
    PathologyHer2: member.pathology1Her2 || undefined,
    Menopause: member.pathology2MenopauseStatus || undefined,
    Treatment: member.treatmentCode || undefined,
  };
  if (member.altTherapy) answeredProperties.AltTherapy ??= NOT_PROVIDED; // interested, but hasn't named a therapy
  for (const [name, value] of Object.entries(answeredProperties)) {
    if (value !== undefined) properties[name] = value;
  }
  Object.assign(
    properties,
    toFlags('Topic', member.topics),
    toFlags('AboutMe', member.personalityType),
  );
  properties.Pregnant = toBoolean(member.pregnantNow) ?? NOT_PROVIDED;
}

/** Adds the member's medications and symptoms. Merovin is the code name of a sister app. */
export function appendMerovinProperties(
  member: Member | null | undefined,
  properties: UserProfileProperties,
): void {
  Object.assign(
    properties,
    toFlags('Medication', member?.selectedMedications),
    toFlags('Symptom', member?.selectedSymptoms),
  );
}

export async function getUserProfileProperties(
  member?: Member | null,
): Promise<UserProfileProperties> {
  const properties = await getBaseUserProfileProperties(member);
  appendRIZozavProperties(member, properties);
  appendMerovinProperties(member, properties);
  return properties;
}
