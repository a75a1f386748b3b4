import type { HydratedUserProfile } from '../../model';
import { corePost, corvelleCoreRequest, type PagingParameter } from '../../request';
import type { MemberPage } from './communityListService';

export async function getOnlineUsers(
  pageSize: number,
  pageToken: string,
  appName: string,
): Promise<MemberPage> {
  return corePost('/native/getOnlineUsers', { pageSize, pageToken }, appName);
}

const imageSelection =
  '_id type fileName folderName url uploadUrl contentType cropMeta { x y zoom } originalPhotoUrl';

const optionSelection = [
  'gender',
  'comorbidities',
  'conditionTests',
  'dependentOptions',
  'diets',
  'disclosureStatuses',
  'diseaseTypeOptionsOne',
  'diseaseTypeOptionsTwo',
  'diseaseTypes',
  'employmentStatuses',
  'icebreakerQuestions',
  'interests',
  'medications',
  'patientTypes',
  'relationshipStatuses',
  'symptoms',
  'therapies',
  'topics',
  'treatments',
  'triggers',
]
  .map((list) => `${list} { _id code text }`)
  .join(' ');

const memberSelection = `
  username
  previousUsernames { username dateChanged }
  profilePhotos { ${imageSelection} }
  firstName
  lastName
  locationInfo { countryName countryCode location zipCode geoCode state }
  yearDiagnosed
  monthDiagnosed
  birthDate
  aboutMe
  severity
  ${optionSelection}
  customIcebreakerQuestionText
  customTriggerText
  womensHealth { menopausal pregnant pathology { answered er pr her2 } }
  _id
  online
  matchRequestStatus`;

/** The older form of `getOnlineUsers`. */
export async function getOnlineUsers_dep(
  paging: PagingParameter,
  appName: string,
): Promise<{ count: number; startIndex: number; items: HydratedUserProfile[] }> {
  return corvelleCoreRequest(
    `query getOnlineUsers($paging: PagingParameter) {
      getOnlineUsers(paging: $paging) { count startIndex items { ${memberSelection} } }
    }`,
    { paging },
    appName,
  );
}
