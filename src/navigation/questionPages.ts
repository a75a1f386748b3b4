import type { ComponentType } from 'react';
import {
  questionRoutes,
  type Question,
  type QuestionRoute,
  type QuestionRun,
} from '@/config/questionRoutes';
import type { Entry } from './createStack';
import { account, questions } from './screens';
import { withRecord } from './withRecord';

/** The page that asks each question, whatever for. */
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

/** The routes of all questions that a run may ask. */
export const questionsOf = <Run extends QuestionRun>(
  run: Run,
  options?: Entry['options'],
): Entry<QuestionRoute<Run>>[] =>
  Object.entries(questionRoutes).flatMap(([question, routes]) => {
    const name = (routes as Partial<Record<QuestionRun, QuestionRoute<Run>>>)[run];
    if (!name) return [];
    const page = questionPages[question as Question];
    // Who signs up has no record yet.
    return [{ name, screen: run === 'onboarding' ? page : withRecord(page), options }];
  });
