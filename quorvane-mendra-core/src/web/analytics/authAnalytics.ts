import { UserRoleNames, type UserRole } from '../../model';
import { methodOf, report } from './report';
import { sendOnce, type EventProperties } from './webAnalytics';

/** Where the visitor began a registration. */
export const RegistrationFrom = {
  TopNav: 'TopNav',
  FeedEngagement: 'FeedEngagement',
  GroupEngagement: 'GroupEngagement',
  ThreadEngagement: 'ThreadEngagement',
  FeedToast: 'FeedToast',
  GroupToast: 'GroupToast',
  ThreadToast: 'ThreadToast',
  Marquee: 'Marquee',
} as const;
export type RegistrationFrom = (typeof RegistrationFrom)[keyof typeof RegistrationFrom];

const plain = (name: string, action?: string) => () => report({ name, action });

/** `Method` says how; the action may end with it. */
const byMethod = (name: string, action: string, isInAction: boolean) => (provider: string) => {
  const Method = methodOf(provider);
  return report({ name, action: isInAction ? `${action} - ${Method}` : action }, { Method });
};

const withError = (action: string) => (Error: string) =>
  report({ name: 'DisplayName:Error', action: `${action} - ${Error}` }, { Error });

const ofStep = (end: string) => (step: string, isModal: boolean, properties?: EventProperties) =>
  report({ name: `Registration${isModal ? 'Modal' : ''}:${step}:${end}` }, properties);

export const registrationViewed = (From: RegistrationFrom) =>
  report(
    {
      name: 'Onboarding:AuthMethod:Viewed',
      action: `Registration:AuthMethod:Viewed - ${From}`,
    },
    { From },
  );
export const registrationSelected = byMethod(
  'Onboarding:AuthMethod:Selected',
  'Registration:AuthMethod:Selected',
  true,
);
export const registrationAccountDetailsViewed = (GDPR: unknown, EmailAuth: unknown) =>
  report(
    {
      name: 'Onboarding:SocialAccountDetails:Viewed',
      action: 'Registration:SocialAccountDetails:Viewed',
    },
    { GDPR, EmailAuth },
  );
export const registrationErrorLocation = plain(
  'Onboarding:AccountDetails:LocationError',
  'Registration:AccountDetails:LocationError',
);
export const registrationErrorAge = plain(
  'Onboarding:AccountDetails:AgeProvidedError',
  'Registration:AccountDetails:AgeProvidedError',
);
export const registrationErrorUsername = withError('Registration:AccountDetails:UsernameError');
export const registrationErrorEmailAddress = withError(
  'Registration:AccountDetails:EmailAddressError',
);
export const registrationComplete = byMethod(
  'Onboarding:AccountCreation:Complete',
  'Registration:AccountCreation:Complete',
  false,
);
export const registrationFormProgress = ofStep('Form');
export const registrationStepViewed = ofStep('View');
export const loginViewed = plain('Login:AuthMethod:Viewed');
export const loginSelected = byMethod(
  'Login:AuthMethod:Selected',
  'Login:AuthMethod:Selected',
  true,
);
export const loginSuccessful = byMethod('Login:Successful', 'Login:Successful', true);
export const loginAuthError = plain('Login:Auth:Error');
export const forgotPasswordViewed = plain('ForgotPassword:Tapped');
export const forgotPasswordSubmitted = plain('ForgotPassword:EmailSubmitted');

export const setMixpanelAuthProvider = (provider: string) =>
  sendOnce('AuthMethod', methodOf(provider));
export const setMixpanelQuorvaneUser = (role?: Pick<UserRole, 'code'> | null) =>
  sendOnce('QuorvaneUser', String(role?.code === UserRoleNames.INTERNAL_USER));
