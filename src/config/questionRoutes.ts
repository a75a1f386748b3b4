/** The questionnaires: sign-up, additional profile questions, missing answers, and editing a single answer. */
export type Questionnaire = 'onboarding' | 'moreInfo' | 'completeProfile' | 'edit';

/**
 * The route of each question in the questionnaires that can include it. The navigation stacks and the types of the routes are
 * derived from this table.
 */
export const questionRoutes = {
  aboutMe: { moreInfo: 'MoreInfoAboutMe', edit: 'AboutMeModal' },
  account: { onboarding: 'SignUpContainer' },
  altTherapy: { moreInfo: 'AltTherapy', edit: 'AltTherapyModal' },
  birthDate: {
    onboarding: 'SignUpBirthdateContainer',
    completeProfile: 'SignUpBirthdateContainer',
  },
  childStatus: { moreInfo: 'MoreInfoChildren', edit: 'MoreInfoChildrenModal' },
  comorbidities: { moreInfo: 'MoreInfoComorbidity', edit: 'MoreInfoComorbidityModal' },
  conditionTesting: {
    moreInfo: 'MoreInfoConditionTesting',
    edit: 'MoreInfoConditionTestingModal',
  },
  diagnosedDate: {
    onboarding: 'SignUpDiagnosedDateContainer',
    moreInfo: 'DiagnosedDate',
    completeProfile: 'SignUpDiagnosedDateContainer',
    edit: 'DiagnosedDateModal',
  },
  diets: { moreInfo: 'MoreInfoDiets', edit: 'MoreInfoDietsModal' },
  diseaseType: {
    onboarding: 'SignUpDiseaseTypeContainer',
    completeProfile: 'SignUpDiseaseTypeContainer',
    edit: 'DiseaseTypeModal',
  },
  gender: {
    onboarding: 'SignUpGenderContainer',
    completeProfile: 'SignUpGenderContainer',
    edit: 'GenderModal',
  },
  icebreaker: {
    onboarding: 'SignUpFormIcebreakerContainer',
    moreInfo: 'MoreInfoIcebreaker',
    edit: 'IcebreakerModal',
  },
  location: {
    onboarding: 'SignUpLocationContainer',
    completeProfile: 'SignUpLocationContainer',
    edit: 'LocationModal',
  },
  medications: {
    onboarding: 'SignUpMedicationsContainer',
    moreInfo: 'MoreInfoMedications',
    edit: 'MedicationsModal',
  },
  name: { onboarding: 'SignUpNameContainer' },
  passkeySmsOption: { onboarding: 'PasskeySmsOptionContainer' },
  pathology: { onboarding: 'SignUpPathologyContainer', edit: 'PathologyModal' },
  pathology2: { onboarding: 'SignUpPathology2Container', edit: 'Pathology2Modal' },
  personalityType: {
    onboarding: 'SignUpPersonalityTypeContainer',
    moreInfo: 'MoreInfoPersonalityType',
    completeProfile: 'SignUpPersonalityTypeContainer',
    edit: 'PersonalityTypeModal',
  },
  phoneCode: { onboarding: 'PhoneVerificationCodeVerifyContainer' },
  phoneNumber: { onboarding: 'PhoneVerificationCodeInputContainer' },
  pregnantNow: { moreInfo: 'PregnantNow', edit: 'PregnantNowModal' },
  profilePicture: { onboarding: 'SignUpProfilePictureContainer' },
  profilePictureComplete: { onboarding: 'SignUpProfilePictureCompleteContainer' },
  relationshipStatus: { moreInfo: 'MoreInfoRelationship', edit: 'MoreInfoRelationshipModal' },
  severity: {
    onboarding: 'SignUpSeverity',
    moreInfo: 'MoreInfoSeverity',
    completeProfile: 'MoreInfoSeverityContainer',
    edit: 'MoreInfoSeverityModal',
  },
  subDiseaseType: { moreInfo: 'MoreInfoSubDiseaseType', edit: 'MoreInfoSubDiseaseTypeModal' },
  symptoms: { moreInfo: 'MoreInfoSymptoms', edit: 'MoreInfoSymptomsModal' },
  topics: { onboarding: 'SignUpTopicsContainer', edit: 'TopicsModal' },
  treatment: {
    onboarding: 'SignUpTreatmentContainer',
    moreInfo: 'MoreInfoTreatment',
    edit: 'TreatmentModal',
  },
  triggers: { moreInfo: 'MoreInfoTriggers', edit: 'MoreInfoTriggersModal' },
  username: { onboarding: 'SignUpUsernameContainer' },
  whoKnows: { moreInfo: 'WhoKnows', edit: 'WhoKnowsModal' },
  workStatus: { moreInfo: 'MoreInfoWork' },
} as const satisfies Record<string, Partial<Record<Questionnaire, string>>>;

/**
 * Relies on `as const` above, which keeps each route as a literal type. Without it, the routes
 * would widen to `string`, and a misspelled screen in a list of steps would compile. `satisfies`
 * checks the shape of the table without losing these literals, which a type annotation would do.
 */
type Questions = typeof questionRoutes;
/**
 * Follows the keys of the table, so a new entry extends it without further changes. These names
 * aren't always the `fieldKey` of a step: `phoneNumber` and `phoneCode` are two questions here,
 * but both of their steps use the key `phoneVerify`.
 */
export type Question = keyof Questions;

/**
 * Looks up the route of one question in one questionnaire. `topics` with "edit" gives
 * "TopicsModal", while `account` with "edit" gives never, which vanishes from the union that
 * `QuestionRoute` builds. Both parameters have to be passed one at a time. A union of
 * questionnaires would demand a route in each of them, which only `diagnosedDate`,
 * `personalityType` and `severity` have. That's why `QuestionRoute` first splits `Flow` with a
 * condition that looks redundant, and then maps over the questions. `Flow & string` is needed
 * because `Flow` has no constraint here, and a record's key must have one.
 */
type RoutesIn<Flow, Name extends Question> =
  Questions[Name] extends Record<Flow & string, infer Route> ? Route : never;

/** All routes of a questionnaire. */
export type QuestionRoute<Flow extends Questionnaire = Questionnaire> = Flow extends Questionnaire
  ? { [Name in Question]: RoutesIn<Flow, Name> }[Question]
  : never;
