import { createStack, modalPage, route } from './createStack';
import {
  BirthdateHelpModalStack,
  DiscoverWebBrowserModalStack,
  NoConnectionModalStack,
} from './modalStacks';
import { OnboardingStack, PhoneVerificationModalStack } from './onboardingStack';

/** What somebody sees who is not signed in. */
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
