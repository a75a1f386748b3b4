/*
 * Turns what visitors do, such as clicks, scrolls and views, into analytics events. A typical
 * function builds a name for Mixpanel, an action for Google Analytics and a set of properties,
 * then hands them to trackEvent, which adds the default category. Search, phone and passkey events
 * go to send without a category, while article reads and collection impressions go to Stream. The
 * spelling of property names matters: send passes to Google only those listed in googleParameters,
 * matched by exact case, while Mixpanel gets the whole object.
 */
import { getPlatform } from '../../platform';
import { isLiveChatOn } from '../../services';
import { getPageProperties } from './page';
import { getMethodName, trackEvent } from './trackEvent';
import {
  send,
  sendOnce,
  trackStreamEngagement,
  trackStreamImpressions,
  type EventProperties,
} from './webAnalytics';

// Capitalized parameters are sent as event properties of the same name.

export const EventKind = { CLICK: 'click', SCROLL: 'scroll', VIEW: 'view' } as const;
export type EventKind = (typeof EventKind)[keyof typeof EventKind];

const { CLICK, SCROLL, VIEW } = EventKind;

/** Prefix of most actions: whether the visitor is signed in. */
const prefix = (isRegistered: boolean): string => (isRegistered ? 'Reg' : 'Unreg');
const feedTypeOf = (isRegistered: boolean): string =>
  isRegistered ? 'Registered' : 'Unregistered';
/**
 * Matches any role that contains the lower-case word, such as vdr-community_guide. The role must
 * be a string, since null or undefined would throw.
 */
const isGuide = (role: string): boolean => role.includes('guide');

/**
 * For example, navigationEvent('Terms')(false) sends the name Nav:Terms:Tapped with the action
 * Unreg:Nav:Terms:Tapped.
 */
const navigationEvent = (target: string) => (isRegistered: boolean) => {
  const name = `Nav:${target}:Tapped`;
  return trackEvent({ name, action: `${prefix(isRegistered)}:${name}`, label: CLICK });
};
export const aboutQuorvaneClicked = navigationEvent('AboutQV');
export const privacySettingsClicked = navigationEvent('PrivacySettings');
export const privacyPolicyClicked = navigationEvent('PrivacyPolicy');
export const termsLinkClicked = navigationEvent('Terms');
export const contactUsClicked = navigationEvent('Contact');
export const doNotSellClicked = navigationEvent('DoNotSellInfo');

/**
 * The name is the same for every site, so Mixpanel tells them apart by Site, and Google by the end
 * of the action, as in Reg:Nav:Social:Tapped - Facebook.
 */
const socialLinkEvent = (Site: string) => (isRegistered: boolean) => {
  const name = 'Nav:Social:Tapped';
  const action = `${prefix(isRegistered)}:${name} - ${Site}`;
  return trackEvent({ name, action, label: CLICK }, { Site });
};
export const facebookLinkClicked = socialLinkEvent('Facebook');
export const instagramLinkClicked = socialLinkEvent('Instagram');
export const twitterLinkClicked = socialLinkEvent('Twitter');

/**
 * The card is part of the event name, so each card has an event of its own, and Site separates its
 * links. The sign-in state is not recorded.
 */
const downloadLinkEvent = (card: string, Site: string) => () => {
  const name = `${card}:Link:Clicked`;
  return trackEvent({ name, action: `${name} - ${Site}`, label: CLICK }, { Site });
};
export const downloadCardAppleLinkClicked = downloadLinkEvent('FeedDownloadCard', 'Apple');
export const downloadCardGoogleLinkClicked = downloadLinkEvent('FeedDownloadCard', 'Google');
export const downloadCardLearnMoreLinkClicked = downloadLinkEvent('FeedDownloadCard', 'Learn More');
export const downloadCardUniversalLinkClicked = downloadLinkEvent(
  'FeedDownloadCard',
  'UniversalDwnld',
);
export const testimonialAppleLinkClicked = downloadLinkEvent('Testimonial', 'Apple');
export const testimonialGoogleLinkClicked = downloadLinkEvent('Testimonial', 'Google');
export const testimonialUniversalLinkClicked = downloadLinkEvent('Testimonial', 'UniversalDwnld');
export const welcomeCardAppleLinkClicked = downloadLinkEvent('Welcome', 'Apple');
export const welcomeCardGoogleLinkClicked = downloadLinkEvent('Welcome', 'Google');
export const welcomeCardUniversalLinkClicked = downloadLinkEvent('Welcome', 'UniversalDwnld');

export const viewMobileGroupList = (isRegistered: boolean) =>
  trackEvent({
    name: 'Groups:Viewed',
    action: `${prefix(isRegistered)}:GroupList:Viewed`,
    label: CLICK,
  });

export async function groupViewed(
  isRegistered: boolean,
  type: string,
  From?: string,
  SortOrder?: string,
): Promise<void> {
  const { appName = '' } = await getPlatform().getConfig();
  // The event waits for this request because LiveStatus depends on it. If the request rejects, no
  // event is sent. An absent response counts as not live.
  const response = await isLiveChatOn(appName);
  await trackEvent(
    {
      name: 'Groups:Channel:Viewed',
      action: `${prefix(isRegistered)}:Group:Viewed - ${type}`,
      label: CLICK,
    },
    { type, From, SortOrder, LiveStatus: response?.liveChatOn ?? false },
  );
}

/**
 * NumScrolled goes to Google as the event's value and to Mixpanel as a property. For example,
 * feedScrolled(false, 3) sends the action Unreg:Feed:Scrolled with the value 3.
 */
const scrollEvent =
  (name: string, action: string) => (isRegistered: boolean, NumScrolled: number) =>
    trackEvent(
      { name, action: `${prefix(isRegistered)}:${action}`, label: SCROLL, value: NumScrolled },
      { NumScrolled },
    );
export const feedScrolled = scrollEvent('Feed:Scrolled', 'Feed:Scrolled');
export const feedTotalScrolled = scrollEvent('Feed:Scrolled:Total', 'Feed:TotalScrolled');

/**
 * Source and sortOrder are left out of the properties when undefined or empty, because spreading
 * such a value adds nothing. With the source Home, a member's action is Reg:Feed:Viewed - Home.
 */
export const feedViewed = (isRegistered: boolean, Source?: string, sortOrder?: string) =>
  trackEvent(
    {
      name: 'Feed:Viewed',
      action: `${prefix(isRegistered)}:Feed:Viewed${Source ? ` - ${Source}` : ''}`,
    },
    { ...(Source && { Source }), ...(sortOrder && { sortOrder }) },
  );

/**
 * Goes only to Google, which does not receive Group as a parameter. The group can therefore be
 * read only from the end of the action.
 */
export const threadReadMoreCommentsClicked = (isRegistered: boolean, Group: string) => {
  const name = 'Thread:ReadMoreComments:Clicked';
  const action = `${prefix(isRegistered)}:${name} - ${Group}`;
  return trackEvent({ name, action, label: CLICK }, { Group }, { excludeMixpanel: true });
};

export const threadViewed = (
  isRegistered: boolean,
  Group: string,
  LiveStatus: boolean,
  wasLive: boolean,
) =>
  trackEvent(
    {
      name: 'Groups:Thread:Viewed',
      action: `${prefix(isRegistered)}:Thread:Viewed - ${Group}`,
    },
    { Group, LiveStatus, 'Was Live': wasLive },
  );

export const discoverCarouselScrolled = (
  isRegistered: boolean,
  Category: string,
  NumScrolled: number,
) =>
  trackEvent(
    {
      name: 'Feed:DiscoverCarousel:Scrolled',
      action: `${prefix(isRegistered)}:DiscoverCarousel:Scrolled - ${Category}`,
      label: SCROLL,
      value: NumScrolled,
    },
    { NumScrolled, Category },
  );

/**
 * Leaves out Mixpanel. Source and Target reach Google only inside the action, because its target
 * parameter is read from a lower-case property.
 */
export const userInteractsWithReaction = (isRegistered: boolean, Source: string, Target: string) =>
  trackEvent(
    {
      name: 'Activity:Tapped',
      action: `${prefix(isRegistered)}:Activity:Tapped - ${Source} ${Target}`,
      label: CLICK,
    },
    { Source, Target },
    { excludeMixpanel: true },
  );

export const learnMoreEmailSubmitted = (isRegistered: boolean) =>
  trackEvent({
    name: 'Feed:LearnMore:Clicked',
    action: `${prefix(isRegistered)}:LearnMore:EmailSubmitted`,
    label: 'submit',
  });

/**
 * No action is passed, so Google gets the bare event name, and the five details reach only
 * Mixpanel.
 */
export const discoverContentClicked = (
  Type: string,
  Title: string,
  Category: string,
  Source: string,
  From: string,
) =>
  trackEvent({ name: 'Discover:PageView', label: CLICK }, { Type, Title, Category, Source, From });

/**
 * Appends the category to the name to form the action, as in Discover:ArticleViewed - Sleep.
 * Mixpanel gets the name without it.
 */
const discoverEvent = (name: string, Category: string, properties: EventProperties) =>
  trackEvent({ name, action: `${name} - ${Category}`, label: VIEW }, properties);
export const discoverCategoryViewed = (Category: string) =>
  discoverEvent('DiscoverCategory:Viewed', Category, { Category });
export const discoverArticleViewed = (Category: string, Title: string) =>
  discoverEvent('Discover:ArticleViewed', Category, { Category, Title });

export const adSlotOnload = (slot: string) =>
  trackEvent({ name: 'Ad:SlotOnload', label: VIEW }, { slot });

/** Event of the ad SDK when a slot has rendered. */
interface SlotRenderEnded {
  /**
   * A null ID is dropped from Google's parameters but stays in the properties for Mixpanel.
   */
  advertiserId?: number | null;
  campaignId?: number | null;
  creativeId?: number | null;
  isEmpty: boolean;
  size?: unknown;
  slot: { getSlotElementId(): string };
}
export const adSlotRenderEnded = async (event: SlotRenderEnded): Promise<void> => {
  const { advertiserId, campaignId, creativeId, isEmpty, size } = event;
  // Replaces the SDK's slot object with its element ID, so that the event carries plain text.
  const slot = event.slot.getSlotElementId();
  const properties = { advertiserId, campaignId, creativeId, isEmpty, size, slot };
  await trackEvent({ name: 'Ad:SlotRenderEnded', label: VIEW }, properties);
};
export const adViewed = (location: string, size: unknown, slot: string) =>
  trackEvent({ name: 'Ad:Viewed', label: VIEW }, { location, size, slot });

export const carouselScrolled = (carouselName: string, totalSlidesViewed: number) => {
  // The page is read before trackEvent waits for the configuration, so a navigation in the
  // meantime does not change what is reported.
  const { title: pageTitle, path, pathAndParameters, url } = getPageProperties();
  return trackEvent(
    { name: 'Carousel:Scrolled' },
    { carouselName, pageTitle, path, pathAndParameters, totalSlidesViewed, url },
  );
};
export const componentViewed = (componentType: string) => {
  const { path, pathAndParameters } = getPageProperties();
  return trackEvent({ name: 'Component:View' }, { componentType, path, pathAndParameters });
};
export const pageScrolled = (percentage: number) => {
  const { path, pathAndParameters } = getPageProperties();
  return trackEvent({ name: 'Page:Scrolled' }, { path, pathAndParameters, percentage });
};
export const feedClicked = (
  componentType: string,
  isRegistered: boolean,
  contentType: string,
  clickType: string,
  sortOrder: string,
) =>
  trackEvent(
    { name: 'Feed:Click' },
    { componentType, feedType: feedTypeOf(isRegistered), contentType, clickType, sortOrder },
  );
export const feedComponentViewed = (
  componentType: string,
  isRegistered: boolean,
  contentType: string,
  sortOrder: string,
) =>
  trackEvent(
    { name: 'Feed:Component:View' },
    { componentType, contentType, feedType: feedTypeOf(isRegistered), sortOrder },
  );
export const elementClicked = (ElementType: string, Location: string, Text: string) =>
  trackEvent({ name: 'Element:Clicked' }, { ElementType, Location, System: 'Web', Text });
/**
 * Only the boolean true sets LiveStatus. Values such as 'true' or 1, or none at all, give false.
 */
export const groupsReaction = (
  Reaction: string,
  StreamActivityID: string,
  Type: string,
  Level: number,
  isLive?: unknown,
) =>
  trackEvent(
    { name: 'Groups:Reaction' },
    { Level, LiveStatus: isLive === true, Reaction, StreamActivityID, Type },
  );

/**
 * Being async, this turns an error from isGuide, such as for a missing role, into a rejected
 * promise instead of throwing at the caller. The same holds for the next three functions.
 */
export const postTapped = async (location: string, role: string) =>
  trackEvent({ name: 'Post:Tapped' }, { isGuide: isGuide(role), location });
/**
 * Location has a capital here, unlike in postEdited, so Google receives the forum but no location.
 */
export const postCreated = async (
  forum: string,
  Location: string,
  postType: string,
  userRole: string,
) =>
  trackEvent(
    { name: 'Post:Created' },
    { forum, isGuide: isGuide(userRole), Location, postType, userRole },
  );
export const postEdited = async (
  forum: string,
  location: string,
  postType: string,
  userRole: string,
) =>
  trackEvent(
    { name: 'Post:Edited' },
    { forum, isGuide: isGuide(userRole), location, postType, userRole },
  );
export const screenViewed = async (screenName: string, role: string) =>
  trackEvent({ name: 'Screen:Viewed' }, { isGuide: isGuide(role), screenName });

export const trackAuthOption = (Value: string) => trackEvent({ name: 'AuthOption' }, { Value });
/**
 * The page becomes part of the name, so each landing page has a separate event: home gives
 * LandingPage:home:Click.
 */
export const landingPageClick = (page: string) => trackEvent({ name: `LandingPage:${page}:Click` });
export const trackProfileEditEvent = (step: string) => trackEvent({ name: `Profile:${step}` });
/** Not a React hook, in spite of its name. */
export const useApp = (name: string, location: string) =>
  trackEvent({ name: `UseApp:${name}` }, { location });

/** Sends an event without a category. */
const sendWithoutCategory = (name: string, properties?: EventProperties) =>
  send({ name, action: name }, properties);
/**
 * The sub-step comes before the step: flow Passkey, step Failed and sub-step Login give
 * Passkey:Login:Failed. Without a sub-step, the result is Passkey:Failed.
 */
const stepName = (flow: string, step: string, subStep?: string) =>
  `${flow}:${subStep ? `${subStep}:` : ''}${step}`;
export const searchTapped = () => sendWithoutCategory('Search:Tapped');
export const trackPhoneVerificationEvent = (step: string, subStep?: string) =>
  sendWithoutCategory(stepName('PhnVerify', step, subStep));
/**
 * The origin and the error details go to Mixpanel only. Google gets just the step name as the
 * action.
 */
export const trackPasskeyVerificationEvent = (
  step: string,
  subStep?: string,
  Origin?: string,
  ErrorCode?: string | number,
  ErrorName?: string,
  ErrorMessage?: string,
) =>
  sendWithoutCategory(stepName('Passkey', step, subStep), {
    Origin,
    ErrorCode,
    ErrorName,
    ErrorMessage,
  });

/**
 * Reports to Stream only. Article 42 read to 50 percent gives the label Discover:ArticleRead:50
 * and the content ID article:42.
 */
export const discoverArticleRead = (articleId: string, percent: number) =>
  trackStreamEngagement(`Discover:ArticleRead:${percent}`, `article:${articleId}`);
export const streamCollectionsViewed = (contentList: string[]) =>
  trackStreamImpressions(contentList);
/**
 * Does the same as setMixpanelAuthProvider, so the event name has to stay equal in both.
 */
export const trackAuthProvider = (provider: string) =>
  sendOnce('AuthMethod', getMethodName(provider));
