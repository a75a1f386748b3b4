import { tabHeader } from '@/components/header/tabHeader';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { commonStack } from './commonStack';
import { createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { questionsOf } from './questionPages';
import { chat } from './screens';

/** The messages tab: the list, its chats, and the complete-profile questions it starts. */
export const MessagesStack = createStack([
  route('MessagesContainer', chat.MessagesContainerWrapper, {
    title: strings.messages.title,
    ...tabHeader({
      initialIndex: constants.SEARCH_MEMBERS_INDEX,
      from: analyticsEvents.FROM.DISCOVER,
    }),
  }),
  route('ChatContainerMessages', chat.ChatContainer),
  ...questionsOf('completeProfile'),
  route('BirthdateHelpModal', BirthdateHelpModalStack),
  ...commonStack,
]);
