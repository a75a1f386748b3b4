import type { BaseData, OptionListName, ProfileOption } from 'quorvane-mendra-core';
import type { LoginData } from './types';

/** The app's own, and one that a sister app asks with. */
type OtherOptions = 'msTypeOptions' | 'pathologyOptions' | 'pathology2MenopauseOptions';
type ListName =
  | Exclude<keyof LoginData & `${string}Options`, OtherOptions>
  | 'postToGroupsHintQuestion';

/** The option lists of the app and where the back end's base data has them. */
const optionLists = {
  altTherapyOptions: 'therapies',
  childAgeOptions: 'dependentOptions',
  comorbidityOptions: 'comorbidities',
  conditionTestingOptions: 'conditionTests',
  countryOptions: 'countries',
  dietOptions: 'diets',
  diseaseTypeOptions: 'diseaseTypes',
  genderOptions: 'genders',
  medicationOptions: 'medications',
  personalityTypeOptions: 'interests',
  postToGroupsHintQuestion: 'feedPostPrompts',
  questionOptions: 'icebreakerQuestions',
  relationshipOptions: 'relationshipStatuses',
  reportOptions: 'reportUserReasons',
  subDiseaseType1Options: 'diseaseTypeOptionsOne',
  subDiseaseType2Options: 'diseaseTypeOptionsTwo',
  symptomOptions: 'symptoms',
  topicOptions: 'topics',
  treatmentOptions: 'treatments',
  triggerOptions: 'triggers',
  whoKnowsOptions: 'disclosureStatuses',
  workStatusOptions: 'employmentStatuses',
} as const satisfies Record<ListName, OptionListName>;

type OptionLists = Record<keyof typeof optionLists, ProfileOption[]>;

/** The codes are the fields of the member's record that hold the answers. */
const pathologyOptions: ProfileOption[] = [
  { code: 'pathology1Answered', text: 'I’m not sure' },
  { code: 'pathology1Er', text: 'ER (estrogen receptor)' },
  { code: 'pathology1Pr', text: 'PR (progesterone receptor)' },
  { code: 'pathology1Her2', text: 'HER2' },
];

const pathology2MenopauseOptions: ProfileOption[] = [
  { code: 'pre', text: 'Pre-menopausal', displayOrder: 10 },
  { code: 'post', text: 'Post-menopausal', displayOrder: 20 },
];

/** What the app keeps of the back end's base data. A list that it lacks is empty from now on. */
export function toLoginData(previous: LoginData, base: Partial<BaseData>): LoginData {
  const lists = Object.fromEntries(
    Object.entries(optionLists).map(([name, source]) => [name, base[source] ?? []]),
  ) as OptionLists;
  return {
    ...previous,
    ...lists,
    avatars: (base.avatars ?? []).map((avatar) => ({ ...avatar, imageUrl: avatar.image?.url })),
    discoverSponsor: {
      learn_more_copy: base.learnMoreCopy ?? '',
      learn_more_url: base.learnMoreUrl ?? '',
      sponsored_by_copy: base.sponsoredByCopy ?? '',
    },
    pathologyOptions,
    pathology2MenopauseOptions,
    showAds: base.allowAds ?? false,
    warnPeriod1: base.inactivityWarnPeriodOne ?? previous.warnPeriod1,
    warnPeriod2: base.inactivityWarnPeriodTwo ?? previous.warnPeriod2,
  };
}

/**
 * Base data that keeps what is stored wherever the reply says nothing. The reply to a sign-in may hold
 * some lists or none, while those that the welcome screen loaded are in use.
 */
export function withStoredLists(reply: Partial<BaseData>, stored: LoginData): Partial<BaseData> {
  const lists = Object.fromEntries(
    Object.entries(optionLists).map(([name, source]) => [
      source,
      reply[source] ?? stored[name as keyof OptionLists],
    ]),
  );
  return {
    ...lists,
    avatars: reply.avatars ?? stored.avatars,
    learnMoreCopy: reply.learnMoreCopy ?? stored.discoverSponsor.learn_more_copy,
    learnMoreUrl: reply.learnMoreUrl ?? stored.discoverSponsor.learn_more_url,
    sponsoredByCopy: reply.sponsoredByCopy ?? stored.discoverSponsor.sponsored_by_copy,
    allowAds: reply.allowAds ?? stored.showAds,
    inactivityWarnPeriodOne: reply.inactivityWarnPeriodOne ?? stored.warnPeriod1,
    inactivityWarnPeriodTwo: reply.inactivityWarnPeriodTwo ?? stored.warnPeriod2,
  };
}
