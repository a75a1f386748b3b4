import { commonStack } from './commonStack';
import { createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { screens } from './screenTable';

/** The messages tab: the list, its chats, and the complete-profile questions it starts. */
export const MessagesStack = createStack([
  route('MessagesContainer', screens.MessagesContainerWrapper),
  route('ChatContainerMessages', screens.ChatContainer),
  route('SignUpDiagnosedDateContainer', screens.SignUpDiagnosedDateContainer),
  route('SignUpDiseaseTypeContainer', screens.SignUpDiseaseTypeContainer),
  route('SignUpBirthdateContainer', screens.SignUpBirthdateContainer),
  route('BirthdateHelpModal', BirthdateHelpModalStack),
  route('SignUpGenderContainer', screens.SignUpGenderContainer),
  route('SignUpLocationContainer', screens.SignUpLocationContainer),
  route('MoreInfoSeverityContainer', screens.MoreInfoSeverityContainer),
  route('SignUpPersonalityTypeContainer', screens.SignUpPersonalityTypeContainer),
  ...commonStack,
]);
