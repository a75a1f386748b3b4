import type { BaseData, OptionListName, ProfileOption } from 'quorvane-mendra-core';
import type { LoginData } from './types';

/** Option lists that the back end doesn't send: `msTypeOptions` belongs to a sister app, the others are fixed lists below. */
type LocalListName = 'msTypeOptions' | 'pathologyOptions' | 'pathology2MenopauseOptions';
type ListName =
  | Exclude<keyof LoginData & `${string}Options`, LocalListName>
  | 'postToGroupsHintQuestion';

/** Maps each option list to the field of the back end's base data that contains it. */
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

/** Each code is the field of the member's record that stores the answer. */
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

/** Converts the back end's base data. Option lists that it doesn't include become empty. */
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
 * Fills gaps in the response with the stored values. A sign-in response may lack option lists that the welcome screen has
 * already loaded.
 */
export function withStoredLists(response: Partial<BaseData>, stored: LoginData): Partial<BaseData> {
  const lists = Object.fromEntries(
    Object.entries(optionLists).map(([name, source]) => [
      source,
      response[source] ?? stored[name as keyof OptionLists],
    ]),
  );
  return {
    ...lists,
    avatars: response.avatars ?? stored.avatars,
    learnMoreCopy: response.learnMoreCopy ?? stored.discoverSponsor.learn_more_copy,
    learnMoreUrl: response.learnMoreUrl ?? stored.discoverSponsor.learn_more_url,
    sponsoredByCopy: response.sponsoredByCopy ?? stored.discoverSponsor.sponsored_by_copy,
    allowAds: response.allowAds ?? stored.showAds,
    inactivityWarnPeriodOne: response.inactivityWarnPeriodOne ?? stored.warnPeriod1,
    inactivityWarnPeriodTwo: response.inactivityWarnPeriodTwo ?? stored.warnPeriod2,
  };
}
