import { PixelRatio } from 'react-native';
import { calendarDate, dateStringToDateObject, getAgeFromDate } from '@/lib/dates';
import type { MemberProfile } from '@/lib/memberRecords';
import { ucfirst } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { UserState } from '@/store';

/** What analytics knows of a member: a flat record, in the order in which it was put together. */
export type UserProfileProperties = Record<string, string | number | boolean | null | undefined>;
type Member = UserState | MemberProfile;
type Answers = Record<string, unknown> | undefined;

const NOT_PROVIDED = 'Not Provided';
const STAFF_MAIL = '@quorvane.com';

let themeName = '';

/** Kept until the app ends. */
export function setTheme(name: string): void {
  themeName = name;
}

/** One property for each chosen option. */
const flags = (name: string, answers: Answers): UserProfileProperties =>
  Object.fromEntries(Object.keys(answers ?? {}).map((code) => [`${name}:${code}`, true]));

/** A question answered with yes or no. Nothing else counts as an answer. */
const yesOrNo = (answer: unknown): boolean | undefined =>
  answer ? true : answer === false ? false : undefined;

function ageOf({ birthDate }: Member): number | '' | null {
  if (!birthDate) return null;
  const age = getAgeFromDate(dateStringToDateObject(calendarDate(birthDate) ?? birthDate));
  return Number.isNaN(age) ? '' : age;
}

function diagnosedDateOf({ monthDiagnosed, yearDiagnosed }: Member): string {
  if (monthDiagnosed) return `${monthDiagnosed}/${yearDiagnosed}`;
  return yearDiagnosed || NOT_PROVIDED;
}

const facts = (member: Member): UserProfileProperties => {
  const [photo] = member.photos;
  const hasPhoto = photo ? !photo.includes('avatar') : null;
  return {
    registered: Boolean(member.oauthId),
    PhotoUploaded: hasPhoto,
    PhotoCount: hasPhoto ? member.photos.length : 0,
    Gender: member.genderCode?.trim() || null,
    Age: ageOf(member),
  };
};

const answers = (member: Member): UserProfileProperties => ({
  LocationCountry: member.countryName.trim(),
  LocationPostalCode: member.zipCode || NOT_PROVIDED,
  DiagnosedDate: diagnosedDateOf(member),
  DiseaseType: member.diseaseTypeCode || NOT_PROVIDED,
  Severity: member.severity,
  WhoKnows: member.whoKnowsCode || NOT_PROVIDED,
  IceBreaker: member.questionCode,
  RelationshipStatus: member.relationshipStatusCode || NOT_PROVIDED,
  Children: yesOrNo(member.hasChildren) ?? NOT_PROVIDED,
  ChildrenAge: member.childrenAgeCode || NOT_PROVIDED,
  WorkStatus: member.workStatusCode || NOT_PROVIDED,
  QuorvaneUser: Boolean(member.email?.includes(STAFF_MAIL)),
  UserID: member.oauthId,
  UserRole: member.permissions?.roleName ?? null,
});

const noFacts: UserProfileProperties = {
  registered: false,
  PhotoUploaded: null,
  PhotoCount: 0,
  Gender: null,
  Age: null,
};
const noAnswers: UserProfileProperties = {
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
    ...(member ? facts(member) : noFacts),
    FontSizeIncreased: fontScale > 1,
    FontScale: fontScale ? fontScale.toFixed(2) : NOT_PROVIDED,
    ...(member ? answers(member) : noAnswers),
    ThemeSelected: ucfirst(themeName) || NOT_PROVIDED,
    ...flags('Trigger', member?.triggers),
    ...flags('Diet', member?.diets),
    ...flags('Comorbidity', member?.comorbidities),
    ...flags('ConditionTesting', member?.conditionTestings),
    ...flags('SubDiseaseT1', member?.subDiseaseType1),
    ...flags('SubDiseaseT2', member?.subDiseaseType2),
    [analyticsEvents.PROFILE.ABOUT_ME]: Boolean(member?.aboutMe),
    [analyticsEvents.ONBOARDING.ACCOUNT_CREATION_COMPLETE]: Boolean(member?.oauthId),
  };
}

/** The questions about this edition's condition. What has no answer is left out. */
export function appendRIZozavProperties(
  member: Member | null | undefined,
  properties: UserProfileProperties,
): void {
  if (!member) {
    properties.Pregnant = null;
    return;
  }
  const conditional: UserProfileProperties = {
    AltTherapy: member.altTherapyText.length > 0 ? member.altTherapyText : undefined,
    PathologyAnswered: yesOrNo(member.pathology1Answered),
    PathologyER: member.pathology1Er || undefined,
    PathologyPR: member.pathology1Pr || undefined,
    PathologyHer2: member.pathology1Her2 || undefined,
    Menopause: member.pathology2MenopauseStatus || undefined,
    Treatment: member.treatmentCode || undefined,
  };
  if (member.altTherapy) conditional.AltTherapy ??= NOT_PROVIDED;
  for (const [name, value] of Object.entries(conditional)) {
    if (value !== undefined) properties[name] = value;
  }
  Object.assign(
    properties,
    flags('Topic', member.topics),
    flags('AboutMe', member.personalityType),
  );
  properties.Pregnant = yesOrNo(member.pregnantNow) ?? NOT_PROVIDED;
}

export function appendMerovinProperties(
  member: Member | null | undefined,
  properties: UserProfileProperties,
): void {
  Object.assign(
    properties,
    flags('Medication', member?.selectedMedications),
    flags('Symptom', member?.selectedSymptoms),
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
