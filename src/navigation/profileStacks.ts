import type { ComponentType } from 'react';
import { strings } from '@/resources/strings';
import type { QuestionModal } from '@/services/navigation/routes';
import { createModalStack, createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { screens } from './screenTable';

const shown = { headerShown: true };

const questions: Record<QuestionModal, ComponentType> = {
  AboutMeModal: screens.SignUpFormAboutMeContainer,
  AltTherapyModal: screens.SignUpAltTherapyContainer,
  DiagnosedDateModal: screens.SignUpDiagnosedDateContainer,
  DiseaseTypeModal: screens.SignUpDiseaseTypeContainer,
  GenderModal: screens.SignUpGenderContainer,
  IcebreakerModal: screens.SignUpFormIcebreakerContainer,
  LocationModal: screens.SignUpLocationContainer,
  MedicationsModal: screens.SignUpMedicationsContainer,
  MoreInfoChildrenModal: screens.MoreInfoChildrenContainer,
  MoreInfoComorbidityModal: screens.MoreInfoComorbidityContainer,
  MoreInfoConditionTestingModal: screens.MoreInfoConditionTestingContainer,
  MoreInfoDietsModal: screens.MoreInfoDietsContainer,
  MoreInfoRelationshipModal: screens.MoreInfoRelationshipContainer,
  MoreInfoSeverityModal: screens.MoreInfoSeverityContainer,
  MoreInfoSubDiseaseTypeModal: screens.MoreInfoSubDiseaseTypeContainer,
  MoreInfoSymptomsModal: screens.MoreInfoSymptomsContainer,
  MoreInfoTriggersModal: screens.MoreInfoTriggersContainer,
  Pathology2Modal: screens.SignUpPathology2Container,
  PathologyModal: screens.SignUpPathologyContainer,
  PersonalityTypeModal: screens.SignUpPersonalityTypeContainer,
  PregnantNowModal: screens.SignUpPregnantNowContainer,
  TopicsModal: screens.SignUpTopicsContainer,
  TreatmentModal: screens.SignUpTreatmentContainer,
  WhoKnowsModal: screens.WhoKnowsContainer,
};

/** Each question in a stack of its own, whose header is the only one. */
const questionRoutes = (Object.keys(questions) as QuestionModal[]).map((name) => {
  const inner = name === 'PersonalityTypeModal' ? 'PersonalityType' : name;
  return route(name, createModalStack(inner, questions[name]));
});

const EditProfileModalStack = createStack(
  [
    route('EditProfileModal', screens.EditProfileContainer, shown),
    ...questionRoutes,
    route('BirthdateHelpModal', BirthdateHelpModalStack),
  ],
  { headerShown: false },
);

/** The member's own profile, its editor and the more-info questions. */
export const YourProfileModalStack = createStack(
  [
    route('YourProfileModal', screens.YourProfileContainerWrapper, {
      headerShown: true,
      title: strings.labels.yourProfile,
    }),
    route('EditProfileModal', EditProfileModalStack, { gestureEnabled: false }),
    route('SettingsModal', screens.SettingsContainer, shown),
    route('WebBrowserModal', screens.WebBrowser, shown),
    route('WebBrowser', screens.WebBrowser, shown),
    route('PregnantNow', screens.SignUpPregnantNowContainer, shown),
    route('AltTherapy', screens.SignUpAltTherapyContainer, shown),
    route('MoreInfoWorkModal', screens.MoreInfoWorkContainer, shown),
    route('MoreInfoRelationship', screens.MoreInfoRelationshipContainer, shown),
    route('MoreInfoSeverity', screens.MoreInfoSeverityContainer, shown),
    route('MoreInfoSubDiseaseType', screens.MoreInfoSubDiseaseTypeContainer, shown),
    route('MoreInfoSymptoms', screens.MoreInfoSymptomsContainer, shown),
    route('MoreInfoTriggers', screens.MoreInfoTriggersContainer, shown),
    route('MoreInfoComorbidity', screens.MoreInfoComorbidityContainer, shown),
    route('MoreInfoConditionTesting', screens.MoreInfoConditionTestingContainer, shown),
    route('MoreInfoDiets', screens.MoreInfoDietsContainer, shown),
    route('MoreInfoChildren', screens.MoreInfoChildrenContainer, shown),
    route('MoreInfoWork', screens.MoreInfoWorkContainer, shown),
    route('DiagnosedDate', screens.SignUpDiagnosedDateContainer, shown),
    route('MoreInfoTreatment', screens.SignUpTreatmentContainer, shown),
    route('MoreInfoPersonalityType', screens.SignUpPersonalityTypeContainer, shown),
    route('MoreInfoAboutMe', screens.SignUpFormAboutMeContainer, shown),
    route('MoreInfoIcebreaker', screens.SignUpFormIcebreakerContainer, shown),
    route('MoreInfoMedications', screens.SignUpMedicationsContainer, shown),
    route('WhoKnows', screens.WhoKnowsContainer, shown),
  ],
  { headerShown: false },
);
