import { tabHeader } from '@/components/header/tabHeader';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { commonStack } from './commonStack';
import { createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { getQuestionRoutes } from './questionPages';
import { chat } from './screens';

/** The messages tab: the list of conversations, the chats, and the questions that complete a member's profile. */
export const MessagesStack = createStack([
  route('MessagesContainer', chat.MessagesContainerWrapper, {
    title: strings.messages.title,
    ...tabHeader({
      initialIndex: constants.SEARCH_MEMBERS_INDEX,
      from: analyticsEvents.FROM.DISCOVER,
    }),
  }),
  route('ChatContainerMessages', chat.ChatContainer),
  ...getQuestionRoutes('completeProfile'),
  route('BirthdateHelpModal', BirthdateHelpModalStack),
  ...commonStack,
]);
