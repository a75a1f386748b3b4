import { strings } from '@/resources/strings';
import { createModalStack, createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { questionsOf } from './questionPages';
import { community, own, profile, questions } from './screens';
import { withRecord } from './withRecord';

const shown = { headerShown: true };

const EditProfileModalStack = createStack(
  [
    route('EditProfileModal', profile.EditProfileContainer, shown),
    // Each question in a stack of its own, whose header is the only one.
    ...questionsOf('edit').map(({ name, screen }) => {
      const inner = name === 'PersonalityTypeModal' ? 'PersonalityType' : name;
      return route(name, createModalStack(inner, screen));
    }),
    route('BirthdateHelpModal', BirthdateHelpModalStack),
  ],
  { headerShown: false },
);

/** The member's own profile, its editor and the more-info questions. */
export const YourProfileModalStack = createStack(
  [
    route('YourProfileModal', profile.YourProfileContainerWrapper, {
      headerShown: true,
      title: strings.labels.yourProfile,
    }),
    route('EditProfileModal', EditProfileModalStack, { gestureEnabled: false }),
    route('SettingsModal', own.SettingsContainer, shown),
    route('WebBrowserModal', community.WebBrowser, shown),
    route('WebBrowser', community.WebBrowser, shown),
    ...questionsOf('moreInfo', shown),
    route('MoreInfoWorkModal', withRecord(questions.MoreInfoWorkContainer), shown),
  ],
  { headerShown: false },
);
