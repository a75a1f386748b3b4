import { adminPost, getEnabledInFilter, type ListAnswer } from '../../request';
import type { ProfileOption } from '../community/baseDataService';

type TableReader = (appName: string) => Promise<ProfileOption[]>;

/** Reads the entries of a code table that are enabled for an app. */
function readerOf(path: string): TableReader {
  return async (appName) => {
    const answer = await adminPost<ListAnswer<ProfileOption>>(path, {
      filters: [getEnabledInFilter(appName)],
    });
    return answer.items;
  };
}

export const getAvatarsByApp = readerOf('/avatars/list');
export const getComorbiditiesByApp = readerOf('/comorbidities/list');
export const getConditionTestsByApp = readerOf('/conditionTests/list');
export const getDependentOptionsByApp = readerOf('/dependentOptions/list');
export const getDietsByApp = readerOf('/diets/list');
export const getDisclosureStatusesByApp = readerOf('/disclosureStatuses/list');

// The service spells these two paths so.
export const getDiseaseTypeOptionsOneByApp = readerOf('/diseseTypeOptionsOne/list');
export const getDiseaseTypeOptionsTwoByApp = readerOf('/diseseTypeOptionsTwo/list');

export const getDiseaseTypesByApp = readerOf('/diseaseTypes/list');
export const getEmploymentStatusesByApp = readerOf('/employmentStatuses/list');
export const getFeedPostPromptsByApp = readerOf('/feedPostPrompts/list');
export const getGendersByApp = readerOf('/genders/list');
export const getIcebreakerQuestionsByApp = readerOf('/icebreakerQuestions/list');
export const getInterestsByApp = readerOf('/interests/list');
export const getMedicationsByApp = readerOf('/medications/list');
export const getRelationshipStatusesByApp = readerOf('/relationshipStatuses/list');
export const getReportUserReasonByApp = readerOf('/reportUserReasons/list');
export const getSymptomsByApp = readerOf('/symptoms/list');
export const getTherapiesByApp = readerOf('/therapies/list');
export const getTopicsByApp = readerOf('/topics/list');
export const getTreatmentsByApp = readerOf('/treatments/list');
export const getTriggersByApp = readerOf('/triggers/list');
