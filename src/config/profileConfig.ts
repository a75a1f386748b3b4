/*
 * Settles which profile questions the app asks, in which order, and which search filters it
 * offers. The shared defaults are merged with the edition's settings once, when the module loads.
 * The merged `fields` table then decides which steps of the separate `completeProfile` list are
 * switched on, and the exported object combines both results. The order matters: that list needs
 * the finished table, so a later change to `fields` doesn't reach its steps. The steps are copied
 * on the way, so changing `enabled` in the exported list leaves the constant it came from as it
 * was.
 */
import { mergeDeep } from '@/resources/mergeDeep';
import type { QuestionRoute, Questionnaire } from './questionRoutes';

/** One step of a questionnaire. */
export type ProfileScreenEntry<Flow extends Questionnaire = Questionnaire> = {
  /** The route of the step's screen. */
  screen: QuestionRoute<Flow>;
  /** The profile answer that this step asks for. */
  fieldKey?: string;
  /**
   * Independent of `enabled`. The severity step of `completeProfile` is required but ends up
   * disabled, while the two steps for `phoneVerify` are enabled but not required. Changing one
   * flag therefore doesn't change the other.
   */
  required: boolean;
  /**
   * For `onboarding` and `moreInfo`, the value written in the list is exported as it stands,
   * whatever `fields` says: the sign-up step for `topics` is disabled although `fields.topics` is
   * true. In `completeProfile` it is only a starting value. There, a true value wins over
   * `fields`, and a false one leaves the decision to `fields`, which is why that list has false
   * throughout.
   */
  enabled: boolean;
  /**
   * Optional, so a step that leaves it out has undefined here rather than false.
   */
  backButtonHidden?: boolean;
};

/** Type-checks that each step has a screen in this questionnaire. */
const defineSteps = <Flow extends Questionnaire>(list: ProfileScreenEntry<Flow>[]) => list;

/**
 * The key is a plain string that isn't checked against `fields` or the question table: "age" and
 * "dateDiagnosed" exist in neither. A misspelled key would therefore compile. The shared list also
 * names filters that are off, whereas the edition only names the ones it wants, in its own order,
 * and marks each of them as enabled.
 */
type SearchFilter = { fieldKey: string; enabled: boolean };

/** Defaults for all editions. The "merovin" screens only exist in sister apps. */
const shared = {
  onboarding: [
    { screen: 'merovin.DiseaseTypeForm', fieldKey: 'diseaseType', required: true, enabled: true },
    {
      screen: 'merovin.DiagnosedDateForm',
      fieldKey: 'diagnosedDate',
      required: true,
      enabled: true,
    },
    { screen: 'merovin.MedicationsForm', fieldKey: 'medications', required: true, enabled: true },
    { screen: 'merovin.LocationForm', fieldKey: 'location', required: true, enabled: true },
    { screen: 'merovin.GenderForm', fieldKey: 'gender', required: true, enabled: true },
    { screen: 'merovin.BirthdateForm', fieldKey: 'birthDate', required: true, enabled: true },
    {
      screen: 'merovin.ProfilePictureForm',
      fieldKey: 'profilePicture',
      required: true,
      enabled: true,
    },
    { screen: 'merovin.NameForm', fieldKey: 'name', required: true, enabled: true },
    { screen: 'merovin.UsernameForm', fieldKey: 'username', required: true, enabled: true },
    { screen: 'merovin.IcebreakerForm', fieldKey: 'icebreaker', required: true, enabled: true },
    { screen: 'merovin.SignUp', required: true, enabled: true },
  ],
  moreInfo: defineSteps<'moreInfo'>([
    {
      screen: 'MoreInfoRelationship',
      fieldKey: 'relationshipStatus',
      required: false,
      enabled: true,
    },
    { screen: 'MoreInfoSymptoms', fieldKey: 'symptoms', required: false, enabled: true },
    { screen: 'MoreInfoChildren', fieldKey: 'childStatus', required: false, enabled: true },
    { screen: 'MoreInfoWork', fieldKey: 'workStatus', required: false, enabled: true },
    { screen: 'WhoKnows', fieldKey: 'whoKnows', required: false, enabled: true },
  ]),
  /** Whether an edition asks for the answer at all, by `fieldKey`. */
  fields: {
    altTherapy: false,
    birthDate: true,
    childStatus: true,
    comorbidities: false,
    conditionTesting: false,
    diagnosedDate: true,
    diets: false,
    firstName: true,
    gender: true,
    icebreaker: true,
    lastName: true,
    location: true,
    medications: true,
    name: true,
    pathology: false,
    pathology2: false,
    personalityType: false,
    phoneVerify: true,
    pregnantNow: false,
    relationshipStatus: true,
    severity: false,
    subDiseaseType: false,
    symptoms: true,
    topics: false,
    treatment: false,
    triggers: false,
    username: true,
    whoKnows: true,
    workStatus: true,
  },
  searchFilters: [
    { fieldKey: 'age', enabled: true },
    { fieldKey: 'dateDiagnosed', enabled: false },
    { fieldKey: 'diseaseType', enabled: true },
    { fieldKey: 'gender', enabled: true },
    { fieldKey: 'location', enabled: true },
    { fieldKey: 'medications', enabled: true },
    { fieldKey: 'severity', enabled: false },
    { fieldKey: 'symptoms', enabled: false },
    { fieldKey: 'topics', enabled: false },
    { fieldKey: 'treatment', enabled: false },
  ] as SearchFilter[],
};

/** This edition's questions. Lists replace the shared lists as a whole, while `fields` are merged. */
const edition = {
  onboarding: defineSteps<'onboarding'>([
    { screen: 'SignUpContainer', required: true, enabled: true },
    {
      screen: 'SignUpDiseaseTypeContainer',
      fieldKey: 'diseaseType',
      required: true,
      enabled: true,
    },
    { screen: 'SignUpPathologyContainer', fieldKey: 'pathology', required: true, enabled: true },
    { screen: 'SignUpGenderContainer', fieldKey: 'gender', required: true, enabled: true },
    { screen: 'SignUpBirthdateContainer', fieldKey: 'birthDate', required: true, enabled: true },
    {
      screen: 'SignUpPathology2Container',
      fieldKey: 'pathology2',
      required: false,
      enabled: false,
    },
    { screen: 'SignUpTopicsContainer', fieldKey: 'topics', required: false, enabled: false },
    {
      screen: 'SignUpPersonalityTypeContainer',
      fieldKey: 'personalityType',
      required: false,
      enabled: false,
    },
    { screen: 'SignUpLocationContainer', fieldKey: 'location', required: true, enabled: true },
    {
      screen: 'SignUpProfilePictureContainer',
      fieldKey: 'profilePicture',
      required: true,
      enabled: true,
    },
    {
      screen: 'SignUpFormIcebreakerContainer',
      fieldKey: 'icebreaker',
      required: false,
      enabled: false,
    },
    { screen: 'SignUpUsernameContainer', fieldKey: 'username', required: true, enabled: true },
    {
      screen: 'PasskeySmsOptionContainer',
      fieldKey: 'passkeySmsOption',
      required: true,
      enabled: true,
    },
    {
      screen: 'PhoneVerificationCodeInputContainer',
      fieldKey: 'phoneVerify',
      required: false,
      enabled: true,
    },
    {
      screen: 'PhoneVerificationCodeVerifyContainer',
      fieldKey: 'phoneVerify',
      required: false,
      enabled: true,
    },
  ]),
  moreInfo: defineSteps<'moreInfo'>([
    {
      screen: 'MoreInfoRelationship',
      fieldKey: 'relationshipStatus',
      required: false,
      enabled: true,
    },
    { screen: 'MoreInfoChildren', fieldKey: 'childStatus', required: false, enabled: true },
    { screen: 'DiagnosedDate', fieldKey: 'diagnosedDate', required: false, enabled: true },
    { screen: 'PregnantNow', fieldKey: 'pregnantNow', required: false, enabled: true },
    { screen: 'AltTherapy', fieldKey: 'altTherapy', required: false, enabled: true },
  ]),
  fields: {
    altTherapy: true,
    birthDate: true,
    childStatus: true,
    diagnosedDate: true,
    diseaseType: true,
    firstName: false,
    gender: true,
    icebreaker: true,
    lastName: false,
    location: true,
    medications: false,
    name: true,
    pathology: true,
    pathology2: true,
    personalityType: true,
    pregnantNow: true,
    relationshipStatus: true,
    symptoms: false,
    topics: true,
    treatment: true,
    username: true,
    whoKnows: false,
    workStatus: false,
  },
  searchFilters: ['location', 'age', 'diseaseType', 'topics', 'treatment', 'gender'].map(
    (fieldKey): SearchFilter => ({ fieldKey, enabled: true }),
  ),
};

/** Questions whose answers the daily match needs: members are asked again for missing ones. `fields` enables them below. */
const completeProfile: ProfileScreenEntry<'completeProfile'>[] = [
  { screen: 'SignUpBirthdateContainer', fieldKey: 'birthDate', required: true, enabled: false },
  {
    screen: 'SignUpDiagnosedDateContainer',
    fieldKey: 'diagnosedDate',
    required: true,
    enabled: false,
  },
  { screen: 'SignUpDiseaseTypeContainer', fieldKey: 'diseaseType', required: true, enabled: false },
  { screen: 'SignUpGenderContainer', fieldKey: 'gender', required: true, enabled: false },
  { screen: 'SignUpLocationContainer', fieldKey: 'location', required: true, enabled: false },
  { screen: 'MoreInfoSeverityContainer', fieldKey: 'severity', required: true, enabled: false },
  {
    screen: 'SignUpPersonalityTypeContainer',
    fieldKey: 'personalityType',
    required: true,
    enabled: false,
  },
];

/**
 * The edition comes second because its values take precedence. `firstName` is true in the shared
 * table and false in the edition's, so it ends up false. A key that only one side has is kept:
 * `phoneVerify` stays true from the shared table, and `diseaseType` comes from the edition. As
 * lists aren't merged entry by entry, a shared step or filter that the edition still wants has to
 * be repeated in its own list, as with `MoreInfoRelationship`.
 */
const merged = mergeDeep(shared, edition);
/**
 * The wider type allows a lookup by any `fieldKey`, but it also hides that a key without an entry
 * gives undefined. The comparison with true below covers that case: such a step keeps its own
 * `enabled`. Traced through the merged table, `birthDate` is true, so its step is switched on,
 * while `severity` is false in the shared table and absent from the edition's, so its step stays
 * off.
 */
const fields: Record<string, boolean> = merged.fields;

/** The profile questions of each questionnaire, in order. `enabled` can change while the app is running. */
export const profileConfig = {
  ...merged,
  completeProfile: completeProfile.map((entry) => ({
    ...entry,
    enabled: fields[entry.fieldKey ?? ''] === true || entry.enabled,
  })),
};
