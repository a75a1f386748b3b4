import type { ComponentType } from 'react';
import {
  questionRoutes,
  type Question,
  type QuestionRoute,
  type QuestionRun,
} from '@/config/questionRoutes';
import type { Entry } from './createStack';
import { account, questions } from './screens';

/** The page that asks each question, whatever for. */
const questionPages: Record<Question, ComponentType> = {
  aboutMe: questions.SignUpFormAboutMeContainer,
  account: account.SignUpContainer,
  altTherapy: questions.SignUpAltTherapyContainer,
  birthDate: account.SignUpBirthdateContainer,
  childStatus: questions.MoreInfoChildrenContainer,
  comorbidities: questions.MoreInfoComorbidityContainer,
  conditionTesting: questions.MoreInfoConditionTestingContainer,
  diagnosedDate: questions.SignUpDiagnosedDateContainer,
  diets: questions.MoreInfoDietsContainer,
  diseaseType: account.SignUpDiseaseTypeContainer,
  gender: account.SignUpGenderContainer,
  icebreaker: questions.SignUpFormIcebreakerContainer,
  location: account.SignUpLocationContainer,
  medications: questions.SignUpMedicationsContainer,
  name: questions.SignUpNameContainer,
  passkeySmsOption: account.PasskeySmsOptionContainer,
  pathology: account.SignUpPathologyContainer,
  pathology2: account.SignUpPathology2Container,
  personalityType: questions.SignUpPersonalityTypeContainer,
  phoneCode: account.PhoneVerificationCodeVerifyContainer,
  phoneNumber: account.PhoneVerificationCodeInputContainer,
  pregnantNow: questions.SignUpPregnantNowContainer,
  profilePicture: account.SignUpProfilePictureContainer,
  profilePictureComplete: account.SignUpProfilePictureCompleteContainer,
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
    return name ? [{ name, screen: questionPages[question as Question], options }] : [];
  });
