/** What questions are asked for: to sign up, to tell more in the profile, to fill gaps, or to change one answer. */
export type QuestionRun = 'onboarding' | 'moreInfo' | 'completeProfile' | 'edit';

/**
 * Every question, and the name of its page in each run that may ask it. The question lists, the routes and the stacks
 * follow from here.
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
} as const satisfies Record<string, Partial<Record<QuestionRun, string>>>;

type Questions = typeof questionRoutes;
export type Question = keyof Questions;

type RoutesIn<Run, Name extends Question> =
  Questions[Name] extends Record<Run & string, infer Route> ? Route : never;

/** The names of the pages that a run may ask. */
export type QuestionRoute<Run extends QuestionRun = QuestionRun> = Run extends QuestionRun
  ? { [Name in Question]: RoutesIn<Run, Name> }[Question]
  : never;
