import { tabHeader } from '@/components/header/tabHeader';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { commonStack } from './commonStack';
import { createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { screens } from './screenTable';

/** The messages tab: the list, its chats, and the complete-profile questions it starts. */
export const MessagesStack = createStack([
  route('MessagesContainer', screens.MessagesContainerWrapper, {
    title: strings.messages.title,
    ...tabHeader({
      initialIndex: constants.SEARCH_MEMBERS_INDEX,
      from: analyticsEvents.FROM.DISCOVER,
    }),
  }),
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
