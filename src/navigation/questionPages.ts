/*
 * Builds the navigation routes of one questionnaire by joining two tables: the configured route
 * names of each question and the screen of each question. getQuestionRoutes walks the configured
 * questions, leaves out those without a route name for the questionnaire and pairs the others with
 * their screens, so the order of the routes comes from the config and not from the table here.
 * Outside onboarding, each call wraps the screens in new components, so the result belongs in a
 * stack that is built once: calling it during a render would remount the open question and lose
 * its state.
 */
import type { ComponentType } from 'react';
import {
  questionRoutes,
  type Question,
  type QuestionRoute,
  type Questionnaire,
} from '@/config/questionRoutes';
import type { RouteEntry } from './createStack';
import { account, questions } from './screens';
import { withLoadedProfile } from './withLoadedProfile';

/** The screen for each question. All questionnaires share it. */
const questionPages: Record<Question, ComponentType> = {
  aboutMe: questions.SignUpFormAboutMeContainer,
  account: account.SignUpContainer,
  altTherapy: questions.SignUpAltTherapyContainer,
  birthDate: questions.SignUpBirthdateContainer,
  childStatus: questions.MoreInfoChildrenContainer,
  comorbidities: questions.MoreInfoComorbidityContainer,
  conditionTesting: questions.MoreInfoConditionTestingContainer,
  diagnosedDate: questions.SignUpDiagnosedDateContainer,
  diets: questions.MoreInfoDietsContainer,
  diseaseType: questions.SignUpDiseaseTypeContainer,
  gender: questions.SignUpGenderContainer,
  icebreaker: questions.SignUpFormIcebreakerContainer,
  location: questions.SignUpLocationContainer,
  medications: questions.SignUpMedicationsContainer,
  name: questions.SignUpNameContainer,
  passkeySmsOption: account.PasskeySmsOptionContainer,
  pathology: questions.SignUpPathologyContainer,
  pathology2: questions.SignUpPathology2Container,
  personalityType: questions.SignUpPersonalityTypeContainer,
  phoneCode: account.PhoneVerificationCodeVerifyContainer,
  phoneNumber: account.PhoneVerificationCodeInputContainer,
  pregnantNow: questions.SignUpPregnantNowContainer,
  profilePicture: questions.SignUpProfilePictureContainer,
  profilePictureComplete: questions.SignUpProfilePictureCompleteContainer,
  relationshipStatus: questions.MoreInfoRelationshipContainer,
  severity: questions.MoreInfoSeverityContainer,
  subDiseaseType: questions.MoreInfoSubDiseaseTypeContainer,
  symptoms: questions.MoreInfoSymptomsContainer,
  topics: questions.SignUpTopicsContainer,
  treatment: questions.SignUpTreatmentContainer,
  triggers: questions.MoreInfoTriggersContainer,
  username: account.SignUpUsernameContainer,
  whoKnows: questions.WhoKnowsContainer,
  workStatus: questions.MoreInfoWorkContainer,
};

/** Returns the routes of all questions in a questionnaire, such as sign-up. */
export const getQuestionRoutes = <Flow extends Questionnaire>(
  questionnaire: Flow,
  options?: RouteEntry['options'],
): RouteEntry<QuestionRoute<Flow>>[] =>
  Object.entries(questionRoutes).flatMap(([question, routes]) => {
    // The entries may name different questionnaires, so the cast to a partial record allows a
    // lookup by a generic key. The result is undefined for a question that isn't part of this
    // questionnaire.
    const name = (routes as Partial<Record<Questionnaire, QuestionRoute<Flow>>>)[questionnaire];
    // flatMap adds nothing for an empty array, so a skipped question leaves no gap that callers
    // would have to filter out.
    if (!name) return [];
    // Object.entries types its keys as plain strings. The cast holds as long as questionRoutes has
    // no key outside Question.
    const page = questionPages[question as Question];
    // During sign-up, there is no profile to load yet.
    return [
      { name, screen: questionnaire === 'onboarding' ? page : withLoadedProfile(page), options },
    ];
  });
