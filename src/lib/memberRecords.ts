import type { ChatGroupActivity, PermissionObject, UserResponseObject } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { calendarDate } from './dates';
import { isMoreInfoComplete } from './moreInfoProgress';
import { ucfirst } from './texts';

/** Option codes and their texts, in the order of the answers. */
export type CodeMap = Record<string, string>;

export type MemberSettings = {
  dailyMatch: boolean | undefined;
  bonusMatch: boolean;
  openToCommunity: boolean;
  showLocation: boolean;
};

/**
 * The answers to the profile questions. An unanswered choice is an empty text or an empty map. Undefined is what the back
 * end says nothing about. Every field stands here, so that none can be forgotten where a record is made.
 */
export type ProfileAnswers = {
  aboutMe: string | null;
  birthYear: string;
  /** "1980-07-04" */
  birthDate: string | null;
  gender: string;
  genderCode: string;
  genderText: string;
  location: string;
  countryCode: string;
  countryName: string;
  zipCode: string | null;
  diseaseType: string;
  diseaseTypeCode: string;
  msType: string;
  msTypeCode: string;
  /** Null says that the member is not diagnosed yet. Without an answer it is empty or undefined. */
  yearDiagnosed: string | null | undefined;
  /** "03" */
  monthDiagnosed: string;
  treatment: string;
  treatmentCode: string;
  altTherapy: boolean | null | undefined;
  altTherapyCode: string;
  altTherapyText: string;
  severity: number | undefined;
  pathology1Answered: boolean | '' | null | undefined;
  pathology1Er: string;
  pathology1Pr: string;
  pathology1Her2: string;
  pathology2MenopauseStatusCode: string;
  pathology2MenopauseStatus: string;
  pregnantNow: boolean | null | undefined;
  selectedMedications: CodeMap;
  medications: string[];
  selectedSymptoms: CodeMap;
  symptoms: string[];
  triggers: CodeMap;
  customTrigger: string;
  diets: CodeMap;
  comorbidities: CodeMap;
  conditionTestings: CodeMap;
  subDiseaseType1: CodeMap;
  subDiseaseType2: CodeMap;
  topics: CodeMap;
  personalityType: CodeMap;
  whoKnows: string;
  whoKnowsCode: string;
  workStatus: string;
  workStatusCode: string;
  relationshipStatus: string;
  relationshipStatusCode: string;
  hasChildren: boolean | null | undefined;
  childrenAgeCode: string;
  childrenAge: string;
  question: string;
  questionCode: string;
  /** The question is no longer offered. */
  questionCodeInactive: boolean;
};

/** A member as the app's screens and its store know them. */
export type MemberProfile = ProfileAnswers & {
  id: string | undefined;
  oauthId: string | undefined;
  displayName: string | undefined;
  displayNameMigrated: boolean | undefined;
  oldDisplayName: string;
  firstName: string;
  lastName: string;
  email: string;
  dateCreated: number | '';
  /** Only after a sign-in. */
  accessToken: string | undefined;
  sendBirdAccessToken: string | undefined;
  streamToken: string | undefined;
  permissions: Partial<PermissionObject>;
  photos: string[];
  mutualFacebookInterests: unknown[];
  blockedUserIds: string[];
  blockedByUserIds: string[];
  hiddenUserIds: string[];
  reportedPostIds: string[];
  supportedPostIds: string[];
  chatGroupActivities: ChatGroupActivity[];
  isOnline: boolean | undefined;
  isMatch: boolean | undefined;
  matchRequestSent: boolean | undefined;
  matchRequestReceived: boolean | undefined;
  matchPaused: boolean | undefined;
  /** Epoch milliseconds. */
  matchDate: number | string | undefined;
  matchDaysRemaining: number;
  settings: MemberSettings;
  /** The converter writes only false, when there is nothing more to ask. */
  showMoreInfoButton: boolean | undefined;
};

/** A flat record of the back end, or a hit of the member search. */
export type MemberSource = Partial<Omit<UserResponseObject, 'childStatus'>> & {
  childStatus?: boolean | null;
  dateCreated?: number;
  displayNameMigrated?: boolean;
  oldDisplayName?: string;
  msTypeName?: string;
  msTypeCode?: string;
  facebookLikes?: unknown[];
  bonusMatch?: boolean;
  /** Put on the record by the store for matches. */
  dateMatched?: number | string;
};

type Option = { code: string; text: string };
/** The option lists that a converted member is read with. */
type MemberOptions = { questionOptions?: Option[]; pathology2MenopauseOptions?: Option[] };

const DAY = 86_400_000;

function codeMap(codes?: string[], texts?: string[]): CodeMap {
  if (!codes || !texts) return {};
  return Object.fromEntries(codes.map((code, index) => [code, texts[index] ?? '']));
}

const nameOf = ({ displayName, firstName, lastName }: MemberSource) =>
  displayName || (firstName && lastName ? `${firstName} ${lastName.charAt(0)}.` : firstName);

function birthDateOf({ birthDate, birthYear }: MemberSource): string | null {
  if (birthDate) return calendarDate(birthDate);
  return birthYear ? `${birthYear}-01-01` : null;
}

/** Whole days since the match are rounded, halves up. */
export const matchDaysRemaining = (dateMatched?: number | string): number =>
  dateMatched
    ? constants.TOTAL_MATCH_DAYS - Math.round((Date.now() - Number(dateMatched)) / DAY)
    : 0;

/** Null is an answer here: not diagnosed yet. */
const yearDiagnosedOf = ({ yearDiagnosed }: MemberSource): string | null | undefined =>
  yearDiagnosed === null ? null : yearDiagnosed ? String(yearDiagnosed) : undefined;

function questionOf(source: MemberSource, options: Option[] = []) {
  const offered = options.find(({ code }) => code === source.questionCode)?.text;
  return offered || !source.questionText
    ? { question: offered ?? '', questionCodeInactive: false }
    : { question: source.questionText, questionCodeInactive: true };
}

export function convertQuorvaneUserData(
  source: MemberSource,
  options: MemberOptions,
): MemberProfile {
  const medications = codeMap(source.medicationCodeList, source.medicationNameList);
  const therapy = source.additionalTherapyCode;
  const menopause = source.pathology2MenopauseStatus || '';
  const place = [source.location, source.state].filter(Boolean).join(', ');
  const photos = [source.profilePic, ...(source.extraProfilePics ?? [])];

  const profile: MemberProfile = {
    id: source.userId,
    oauthId: source.oauthId || source.userId,
    displayName: nameOf(source),
    displayNameMigrated: source.displayNameMigrated,
    oldDisplayName: source.oldDisplayName || '',
    firstName: source.firstName || '',
    lastName: source.lastName || '',
    email: source.emailAddress || '',
    dateCreated: source.dateCreated || '',
    accessToken: source.accessToken || undefined,
    sendBirdAccessToken: source.sendBirdAccessToken,
    streamToken: source.streamToken,
    permissions: source.permissions ?? {},
    photos: photos.filter((photo): photo is string => Boolean(photo)),
    aboutMe: source.aboutMe || null,
    birthYear: source.birthYear ? String(source.birthYear) : '',
    birthDate: birthDateOf(source),
    gender: ucfirst(source.gender),
    genderCode: source.genderCode || '',
    genderText: source.genderText || '',
    location: place || source.countryName || '',
    countryCode: source.countryCode || '',
    countryName: source.countryName || '',
    zipCode: source.zipCode || '',
    diseaseType: source.diseaseTypeName || '',
    diseaseTypeCode: source.diseaseTypeCode || '',
    msType: source.msTypeName || '',
    msTypeCode: source.msTypeCode || '',
    yearDiagnosed: yearDiagnosedOf(source),
    monthDiagnosed: source.monthDiagnosed ? String(source.monthDiagnosed).padStart(2, '0') : '',
    treatment: source.treatmentText || '',
    treatmentCode: source.treatmentCode || '',
    altTherapy: therapy ? therapy !== constants.NONE_OPTION : undefined,
    altTherapyCode: therapy || '',
    altTherapyText: source.additionalTherapyText || '',
    severity: source.severity,
    pathology1Answered: source.pathology1Answered,
    pathology1Er: source.pathology1Er || '',
    pathology1Pr: source.pathology1Pr || '',
    pathology1Her2: source.pathology1Her2 || '',
    pathology2MenopauseStatusCode: menopause,
    pathology2MenopauseStatus:
      options.pathology2MenopauseOptions?.find(({ code }) => code === menopause)?.text ?? '',
    pregnantNow: source.pregnancy,
    selectedMedications: medications,
    medications: Object.values(medications),
    selectedSymptoms: codeMap(source.symptomCodeList, source.symptomTextList),
    symptoms: source.symptomTextList ?? [],
    triggers: codeMap(source.triggerCodeList, source.triggerTextList),
    customTrigger: source.customTriggerText || '',
    diets: codeMap(source.dietCodeList, source.dietTextList),
    comorbidities: codeMap(source.comorbidityCodeList, source.comorbidityTextList),
    conditionTestings: codeMap(source.conditionTestCodeList, source.conditionTestTextList),
    subDiseaseType1: codeMap(source.subDiseaseType1CodeList, source.subDiseaseType1TextList),
    subDiseaseType2: codeMap(source.subDiseaseType2CodeList, source.subDiseaseType2TextList),
    topics: codeMap(source.topicsCodeList, source.topicsTextList),
    personalityType: codeMap(source.personalityTypeCodeList, source.personalityTypeTextList),
    whoKnows: source.whoKnowsText || '',
    whoKnowsCode: source.whoKnowsCode || '',
    workStatus: source.workStatusText || '',
    workStatusCode: source.workStatusCode || '',
    relationshipStatus: source.relationshipStatusText || '',
    relationshipStatusCode: source.relationshipStatusCode || '',
    hasChildren: source.childStatus,
    childrenAgeCode: (source.childStatus && source.ageOptionCode) || '',
    childrenAge: (source.childStatus && source.ageOptionText) || '',
    ...questionOf(source, options.questionOptions),
    questionCode: source.questionCode || '',
    mutualFacebookInterests: source.facebookLikes ?? [],
    blockedUserIds: source.blockedUserIds ?? [],
    blockedByUserIds: source.blockedByUserIds ?? [],
    hiddenUserIds: source.hiddenUserIds ?? [],
    reportedPostIds: source.reportedPostIds ?? [],
    supportedPostIds: source.supportedPostIds ?? [],
    chatGroupActivities: source.chatGroupActivities ?? [],
    isOnline: source.online,
    isMatch: source.matched,
    matchRequestSent: source.matchRequestSent,
    matchRequestReceived: source.matchRequestReceived,
    matchPaused: source.matchPaused,
    matchDate: source.dateMatched,
    matchDaysRemaining: matchDaysRemaining(source.dateMatched),
    settings: {
      dailyMatch: source.dailyMatch,
      bonusMatch: source.bonusMatch ?? false,
      openToCommunity: source.openToCommunity ?? false,
      showLocation: source.showLocation ?? false,
    },
    showMoreInfoButton: undefined,
  };
  return isMoreInfoComplete(profile) ? { ...profile, showMoreInfoButton: false } : profile;
}
