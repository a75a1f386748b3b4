import { createStack, modalPage, route } from './createStack';
import {
  BirthdateHelpModalStack,
  DiscoverWebBrowserModalStack,
  NoConnectionModalStack,
} from './modalStacks';
import { OnboardingStack, PhoneVerificationModalStack } from './onboardingStack';

/** Root stack of users who aren't signed in. */
export const WelcomeStack = createStack(
  [
    route('Welcome', OnboardingStack),
    route('BirthdateHelpModal', BirthdateHelpModalStack),
    route('NoConnectionModal', NoConnectionModalStack),
    route('PhoneVerificationModals', PhoneVerificationModalStack),
    route('DiscoverWebBrowserModal', DiscoverWebBrowserModalStack),
  ],
  modalPage,
);
