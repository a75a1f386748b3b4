import { strings } from '@/resources/strings';
import { createModalStack, createStack, route } from './createStack';
import { BirthdateHelpModalStack } from './modalStacks';
import { getQuestionRoutes } from './questionPages';
import { community, settings, profile, questions } from './screens';
import { withLoadedProfile } from './withLoadedProfile';

const withHeader = { headerShown: true };

const EditProfileModalStack = createStack(
  [
    route('EditProfileModal', profile.EditProfileContainer, withHeader),
    // Each question has its own stack, which renders the only header.
    ...getQuestionRoutes('edit').map(({ name, screen }) => {
      // Usually, the stack and the screen inside it have the same name. This exception must stay, because analytics reports screens
      // by name.
      const screenName = name === 'PersonalityTypeModal' ? 'PersonalityType' : name;
      return route(name, createModalStack(screenName, screen));
    }),
    route('BirthdateHelpModal', BirthdateHelpModalStack),
  ],
  { headerShown: false },
);

/** The member's own profile with its editor, and the questions of the "more info" flow. */
export const YourProfileModalStack = createStack(
  [
    route('YourProfileModal', profile.YourProfileContainerWrapper, {
      headerShown: true,
      title: strings.labels.yourProfile,
    }),
    route('EditProfileModal', EditProfileModalStack, { gestureEnabled: false }),
    route('SettingsModal', settings.SettingsContainer, withHeader),
    route('WebBrowserModal', community.WebBrowser, withHeader),
    route('WebBrowser', community.WebBrowser, withHeader),
    ...getQuestionRoutes('moreInfo', withHeader),
    route('MoreInfoWorkModal', withLoadedProfile(questions.MoreInfoWorkContainer), withHeader),
  ],
  { headerShown: false },
);
