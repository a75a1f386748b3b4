/*
 * Builds one loader function per code table, so that the tables differ only in their path. The
 * loaders are created when the module is loaded, but a request is sent only when one is called
 * with an app name. Nothing is cached here: a second call sends a second request.
 */
import { adminPost, getEnabledInFilter, type ListAnswer } from '../../request';
import type { ProfileOption } from '../community/baseDataService';

/**
 * Shared signature of the exported loaders. They resolve to the plain entries, not to the
 * `ListAnswer` around them.
 */
type TableLoader = (appName: string) => Promise<ProfileOption[]>;

/** Creates a function that loads the entries of a code table that are enabled for an app. */
function createTableLoader(path: string): TableLoader {
  return async (appName) => {
    // The filter is built on each call, because one loader can serve several apps. No paging or
    // sort is sent, so the number and order of the entries are up to the service.
    const response = await adminPost<ListAnswer<ProfileOption>>(path, {
      filters: [getEnabledInFilter(appName)],
    });
    // Other fields of the answer are dropped here. If the request fails, the `await` above throws
    // and the caller gets the rejection, not an empty list.
    return response.items;
  };
}

/**
 * For example, `getAvatarsByApp(appName)` posts the app's filter to `/avatars/list` and resolves
 * to the `items` of the answer.
 */
export const getAvatarsByApp = createTableLoader('/avatars/list');
export const getComorbiditiesByApp = createTableLoader('/comorbidities/list');
export const getConditionTestsByApp = createTableLoader('/conditionTests/list');
export const getDependentOptionsByApp = createTableLoader('/dependentOptions/list');
export const getDietsByApp = createTableLoader('/diets/list');
export const getDisclosureStatusesByApp = createTableLoader('/disclosureStatuses/list');

// The service misspells these two paths.
export const getDiseaseTypeOptionsOneByApp = createTableLoader('/diseseTypeOptionsOne/list');
export const getDiseaseTypeOptionsTwoByApp = createTableLoader('/diseseTypeOptionsTwo/list');

export const getDiseaseTypesByApp = createTableLoader('/diseaseTypes/list');
export const getEmploymentStatusesByApp = createTableLoader('/employmentStatuses/list');
export const getFeedPostPromptsByApp = createTableLoader('/feedPostPrompts/list');
export const getGendersByApp = createTableLoader('/genders/list');
export const getIcebreakerQuestionsByApp = createTableLoader('/icebreakerQuestions/list');
export const getInterestsByApp = createTableLoader('/interests/list');
export const getMedicationsByApp = createTableLoader('/medications/list');
export const getRelationshipStatusesByApp = createTableLoader('/relationshipStatuses/list');
export const getReportUserReasonByApp = createTableLoader('/reportUserReasons/list');
export const getSymptomsByApp = createTableLoader('/symptoms/list');
export const getTherapiesByApp = createTableLoader('/therapies/list');
export const getTopicsByApp = createTableLoader('/topics/list');
export const getTreatmentsByApp = createTableLoader('/treatments/list');
export const getTriggersByApp = createTableLoader('/triggers/list');
