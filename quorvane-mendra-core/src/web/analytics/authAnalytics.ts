/*
 * Sends the events of registration, sign-in and password recovery. Small factories fix the event
 * name and action when the module loads and return functions that take the variable part, such as
 * the provider or the error. These call trackEvent, where the name is meant for Mixpanel and the
 * action for Google Analytics. The last two functions bypass it and hand a single value to
 * sendOnce, which concerns Mixpanel only.
 */
import { UserRoleNames, type UserRole } from '../../model';
import { getMethodName, trackEvent } from './trackEvent';
import { sendOnce, type EventProperties } from './webAnalytics';

/** Where a visitor started the registration. */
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
/**
 * Shares its name with the object above, so one import serves both as value and as type.
 */
export type RegistrationFrom = (typeof RegistrationFrom)[keyof typeof RegistrationFrom];

// Capitalized parameters are sent as event properties of the same name.

const simpleEvent = (name: string, action?: string) => () => trackEvent({ name, action });

/** Event with the sign-in method as a property and, if `isInAction`, at the end of its action. */
const eventWithMethod =
  (name: string, action: string, isInAction: boolean) => (provider: string) => {
    // The capital M matters: send reads the property Method to fill Google's method parameter.
    const Method = getMethodName(provider);
    return trackEvent({ name, action: isInAction ? `${action} - ${Method}` : action }, { Method });
  };

/** All fields of the registration form share the event name "DisplayName:Error". Only the action names the invalid field. */
const errorEvent = (action: string) => (Error: string) =>
  trackEvent({ name: 'DisplayName:Error', action: `${action} - ${Error}` }, { Error });

/**
 * For example, stepEvent('Form')('Email', true) sends RegistrationModal:Email:Form, and with false
 * Registration:Email:Form. No action is given, so both services get this text.
 */
const stepEvent =
  (suffix: string) => (step: string, isModal: boolean, properties?: EventProperties) =>
    trackEvent({ name: `Registration${isModal ? 'Modal' : ''}:${step}:${suffix}` }, properties);

/**
 * Mixpanel gets the Onboarding name and Google the Registration action, so the two strings are not
 * interchangeable.
 */
export const registrationViewed = (From: RegistrationFrom) =>
  trackEvent(
    {
      name: 'Onboarding:AuthMethod:Viewed',
      action: `Registration:AuthMethod:Viewed - ${From}`,
    },
    { From },
  );
export const registrationSelected = eventWithMethod(
  'Onboarding:AuthMethod:Selected',
  'Registration:AuthMethod:Selected',
  true,
);
export const registrationAccountDetailsViewed = (GDPR: unknown, EmailAuth: unknown) =>
  trackEvent(
    {
      name: 'Onboarding:SocialAccountDetails:Viewed',
      action: 'Registration:SocialAccountDetails:Viewed',
    },
    { GDPR, EmailAuth },
  );
export const registrationErrorLocation = simpleEvent(
  'Onboarding:AccountDetails:LocationError',
  'Registration:AccountDetails:LocationError',
);
export const registrationErrorAge = simpleEvent(
  'Onboarding:AccountDetails:AgeProvidedError',
  'Registration:AccountDetails:AgeProvidedError',
);
export const registrationErrorUsername = errorEvent('Registration:AccountDetails:UsernameError');
export const registrationErrorEmailAddress = errorEvent(
  'Registration:AccountDetails:EmailAddressError',
);
/**
 * With false, the action is the same for every provider, and the method travels only in the
 * properties.
 */
export const registrationComplete = eventWithMethod(
  'Onboarding:AccountCreation:Complete',
  'Registration:AccountCreation:Complete',
  false,
);
export const registrationFormProgress = stepEvent('Form');
export const registrationStepViewed = stepEvent('View');
export const loginViewed = simpleEvent('Login:AuthMethod:Viewed');
export const loginSelected = eventWithMethod(
  'Login:AuthMethod:Selected',
  'Login:AuthMethod:Selected',
  true,
);
export const loginSuccessful = eventWithMethod('Login:Successful', 'Login:Successful', true);
export const loginAuthError = simpleEvent('Login:Auth:Error');
export const forgotPasswordViewed = simpleEvent('ForgotPassword:Tapped');
export const forgotPasswordSubmitted = simpleEvent('ForgotPassword:EmailSubmitted');

export const setMixpanelAuthProvider = (provider: string) =>
  sendOnce('AuthMethod', getMethodName(provider));
/**
 * Sends the text 'true' or 'false', not a boolean. A missing role gives 'false'.
 */
export const setMixpanelQuorvaneUser = (role?: Pick<UserRole, 'code'> | null) =>
  sendOnce('QuorvaneUser', String(role?.code === UserRoleNames.INTERNAL_USER));
