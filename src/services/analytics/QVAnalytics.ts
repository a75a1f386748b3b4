import { apptentive } from '@/platform/collector/apptentive';
import { facebookEvents } from '@/platform/collector/facebookEvents';
import { iterable } from '@/platform/collector/iterable';
import { mixpanel, type Properties } from '@/platform/collector/mixpanel';
import {
  analyticsEvents,
  type AnyEvent,
  type DetailsOf,
  type EventName,
} from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import type { UserSettings } from '@/store';
import {
  appendMerovinProperties,
  appendRIZozavProperties,
  getBaseUserProfileProperties,
  getUserProfileProperties,
  setTheme,
} from './profileProperties';
import { QVErrorTracker } from './QVErrorTracker';
import {
  forgetStreamUser,
  setStreamUserId,
  startStreamAnalytics,
  streamClient,
  trackStreamEngagement,
  trackStreamImpressions,
  trackStreamReaction,
} from './streamAnalytics';

const {
  APPTENTIVE_EVENTS_BLACKLIST,
  APPTENTIVE_USER_DATA_BLACKLIST,
  DISPLAY_NAME_ERROR,
  ERROR_TYPES,
  FACEBOOK_APP_EVENTS,
  MIXPANEL_QV_ERROR_TRACKER_PREFIX,
  SETTINGS,
} = analyticsEvents;

/** Analytics events that report changed settings, by the setting's name. */
const settingEvents: Partial<Record<string, EventName<{ Status: unknown }>>> = {
  openToCommunity: SETTINGS.PROFILE_VISIBLE,
  pushEnabledForUserInitiatedActions: SETTINGS.NOTIFICATIONS.MESSAGE,
  pushEnabledForGroupsMarketing: SETTINGS.NOTIFICATIONS.GROUPS,
  pushEnabledForNewsAndTips: SETTINGS.NOTIFICATIONS.NEWS,
} satisfies Partial<Record<keyof UserSettings, AnyEvent>>;

/** Error types for the back end's display name errors, by code. Errors with null aren't reported. */
const displayNameErrorTypes = new Map<unknown, string | null>([
  [1270, ERROR_TYPES.DISPLAY_NAME.CHARACTER_ERROR],
  [1280, ERROR_TYPES.DISPLAY_NAME.ALREADY_TAKEN],
  [1290, null], // too short or too long
  [1300, ERROR_TYPES.DISPLAY_NAME.FREQUENT_NAME_CHANGE],
]);

const leaveBreadcrumb = (name: string) =>
  QVErrorTracker.leaveBreadcrumb(`${MIXPANEL_QV_ERROR_TRACKER_PREFIX} ${name}`);

/** Facade for all analytics services. Its methods don't block their callers and don't throw. */
export const QVAnalytics = {
  /** Must run before `setStreamUserId`, which does nothing until `startStreamAnalytics` has created the client. */
  async initialize(): Promise<void> {
    await mixpanel.initialize();
    startStreamAnalytics();
  },
  streamClient,

  createAlias: (id: string): void => mixpanel.createAlias(id),
  /** Forgets the member on sign-out: later events are anonymous. */
  logout(): void {
    mixpanel.reset();
    iterable.forgetEmail();
    forgetStreamUser();
  },

  setEmail(email: string): void {
    iterable.setEmail(email);
    mixpanel.setPeopleOnce({ $email: email });
    mixpanel.registerSuperPropertiesOnce({ $email: email });
  },
  setAuthMethod(provider: string): void {
    const AuthMethod = provider === constants.OAUTH_PROVIDER_QUORVANE ? 'email' : provider;
    mixpanel.setPeopleOnce({ AuthMethod });
  },
  setUserId(id: string): void {
    mixpanel.identify(id);
    setStreamUserId(id);
  },
  setStreamUserId,
  getMixpanelDistinctId: (): Promise<string> => mixpanel.getDistinctId(),

  event<Name extends AnyEvent>(name: Name, ...[details]: DetailsOf<Name>): void {
    mixpanel.track(name, isObject(details) ? details : undefined);
    leaveBreadcrumb(name);
    if (!APPTENTIVE_EVENTS_BLACKLIST.includes(name)) apptentive.engage(name);
  },
  apptentiveEvent: (name: string): void => apptentive.engage(name),
  trackIterableEvent: (name: string, data: object | null = null): void =>
    iterable.trackEvent(name, data),
  facebookCompletedRegistrationEvent: (parameters: object): void =>
    facebookEvents.logEvent(FACEBOOK_APP_EVENTS.COMPLETED_REGISTRATION, parameters),

  // The following methods do nothing, and this edition doesn't call them. Other apps of the family, which share this code, may.
  facebookContentViewedEvent(_item: unknown): void {},
  facebookEvent(_name: string, _data?: unknown): void {},
  firebaseEvent(_name: string, _data?: unknown): void {},
  firebaseRegistrationCompleteEvent(_type: string): void {},

  registerSuperProperties(properties: unknown): void {
    if (isObject(properties)) {
      mixpanel.registerSuperProperties(properties);
      return;
    }
    const json = JSON.stringify(properties);
    QVErrorTracker.notify(
      new Error(`QVAnalytics registerSuperProperties properties are not an object. ${json}`),
    );
  },
  /** Sets the properties at Mixpanel and Apptentive. Apptentive gets no falsy values, and no properties from its blacklist. */
  setUserProperties(properties: Properties): void {
    mixpanel.setPeople(properties);
    leaveBreadcrumb('setUserProperties');
    for (const [name, value] of Object.entries(properties)) {
      const [prefix = ''] = name.split(':'); // "Medication:CODE" is blacklisted as "Medication"
      if (value && !APPTENTIVE_USER_DATA_BLACKLIST.includes(prefix)) {
        apptentive.addCustomPersonData(name, value);
      }
    }
  },

  /** Mixpanel sends pushes as well, so it needs the device's push token. */
  setPushToken: (token: string): void => mixpanel.setPushRegistrationId(token),
  forgetPushToken: (token: string): void => mixpanel.clearPushRegistrationId(token),
  disableDeviceForCurrentUser: (): void => iterable.disableDeviceForCurrentUser(),
  trackPushOpen: (
    campaignId: unknown,
    templateId: unknown,
    messageId: unknown,
    appAlreadyRunning: boolean,
  ): void => iterable.trackPushOpen(campaignId, templateId, messageId, appAlreadyRunning),

  trackStreamReaction,
  trackStreamEngagement,
  trackStreamImpressions,

  setTheme,
  getBaseUserProfileProperties,
  appendRIZozavProperties,
  appendMerovinProperties,
  getUserProfileProperties,
  async trackUserProfileWithAnalytics(
    member?: Parameters<typeof getUserProfileProperties>[0],
  ): Promise<void> {
    try {
      const properties = await getUserProfileProperties(member);
      QVAnalytics.setUserProperties(properties);
      QVAnalytics.registerSuperProperties(properties);
      mixpanel.setProfileNames(Object.keys(properties)); // removes answers that the member has removed
    } catch (failure) {
      QVErrorTracker.notify(failure); // must not stop the sign-up, for example
    }
  },

  trackSettingsEvent(setting: string, status: unknown): void {
    const name = settingEvents[setting];
    if (name) QVAnalytics.event(name, { Status: status });
  },
  /** Reports the member's settings as user properties. */
  setUserPropertySettings(settings: Partial<UserSettings>): void {
    const properties = Object.fromEntries(
      Object.entries(settings).flatMap(([setting, value]) => {
        const name = settingEvents[setting];
        return name ? [[name, value]] : [];
      }),
    );
    QVAnalytics.setUserProperties(properties);
    QVAnalytics.registerSuperProperties(properties);
  },
  /** Reports an error from checking a display name. */
  trackDisplayNameAnalytics({ code }: { code?: unknown }): void {
    const Type = displayNameErrorTypes.has(code) ? displayNameErrorTypes.get(code) : code;
    if (Type !== null) QVAnalytics.event(DISPLAY_NAME_ERROR, { Type });
  },
};
