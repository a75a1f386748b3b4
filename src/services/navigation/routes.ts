/*
 * Ties route names to the parameters their screens accept. The route names are grouped in unions,
 * and `Screens` joins one `Record` per group into a single map, from which `RouteName` and the
 * navigation library's global types follow. Where a group's type includes `undefined`, a screen
 * may be opened without parameters and has to cope with that; `ReactionsListContainer` leaves it
 * out, so its parameters are required. A name belongs in one group: in two, it would have to
 * satisfy both parameter types at once.
 */
import type { QuestionRoute } from '@/config/questionRoutes';
import type {
  ChatParams,
  EditProfileParams,
  DiscoverCategoryParams,
  GroupFeedParams,
  GroupThreadParams,
  ModerationRouteParams,
  NowPlayingParams,
  PhoneVerificationRouteParams,
  PodcastDetailParams,
  PostToGroupParams,
  ProfileParams,
  ProfileStepParams,
  ReactionsListParams,
  SearchParams,
  SettingsParams,
  WebBrowserParams,
} from './routeParams';

/** For routes whose screens declare their parameters themselves. */
type UncheckedParams = { [detail: string]: unknown } | undefined;
/** Parameters that select a screen of a nested stack. */
type NestedParams = { screen?: string; params?: object; initial?: boolean } | undefined;

/** Question screens that are missing in `questionRoutes`. Add new questions there, not here. */
type QuestionRouteException = 'MoreInfoWorkModal' | 'PersonalityType';

/**
 * These share one parameter type, so it has to suit different callers: a sign-in opens
 * `PhoneVerificationCodeVerifyContainer` with the phone number, while an expired sign-up opens
 * `PhoneVerificationCodeInputModal` with just `modal: true`.
 */
type VerificationRoute =
  | 'PhoneVerificationCodeInputContainer'
  | 'PhoneVerificationCodeVerifyContainer'
  | 'PhoneVerificationCodeInputModal'
  | 'PhoneVerificationCodeVerifyModal'
  | 'PhoneVerificationCodeInputForUnverified'
  | 'PhoneVerificationCodeVerifyForUnverified';

/** Stacks that can be opened with parameters, for example at one of their inner screens. */
type StackRouteWithParams =
  | 'Welcome'
  | 'PhoneVerificationModals'
  | 'Tabs'
  | 'Main'
  | 'MessagesStack'
  | 'YourProfileModal'
  | 'Settings'
  | 'AdTrackingModal'
  | 'GroupNotificationsModal'
  | 'PushOptInModal'
  | 'SearchModal';

/**
 * Mapped to plain `undefined`, so passing parameters to one of these doesn't compile. Move a name
 * to another group before its screen reads any.
 */
type RouteWithoutParams =
  | 'WelcomeScreenContainer'
  | 'BirthdateHelpModal'
  | 'NoConnectionModal'
  | 'HomeFeedStack'
  | 'GroupsStack'
  | 'DiscoverStack'
  | 'MessagesContainer'
  | 'DiscoverAllPodcastsContainer';

type ModerationRoute =
  | 'UserModerationContainer'
  | 'BlockUserContainer'
  | 'HideUserContainer'
  | 'ReportDetailContainer'
  | 'ReportUserContainer'
  | 'SupportUserContainer';

/**
 * An object literal passes here whatever its keys, so a misspelled one still compiles. The values
 * arrive as `unknown`, and the screen has to narrow them itself.
 */
type UncheckedRoute =
  | 'SignInContainer'
  | 'ForgotPasswordContainer'
  | 'SignUpCaregiverContainer'
  | 'SignUpCaregiverSuccessContainer'
  | 'PasskeySmsOptionContainer'
  | 'MemberPostsList';

/**
 * `DiscoverWebBrowserModal` is kept apart, because it also accepts the parameters of a nested
 * stack.
 */
type WebPageRoute = 'WebBrowser' | 'WebBrowserModal' | 'DiscoverWebBrowserContainer';

/** All screens of the app with their parameters. Deep links, pushes and analytics use these names: don't rename them. */
export type Screens = Record<
  Exclude<QuestionRoute, QuestionRoute<'edit'>> | QuestionRouteException,
  ProfileStepParams | undefined
> &
  Record<VerificationRoute, PhoneVerificationRouteParams | undefined> &
  Record<QuestionRoute<'edit'>, (ProfileStepParams & NestedParams) | undefined> &
  Record<StackRouteWithParams, NestedParams | UncheckedParams> &
  Record<RouteWithoutParams, undefined> &
  Record<'WhatToAddInterstitialModal', { onPressContinue?: () => void } | undefined> &
  Record<ModerationRoute, ModerationRouteParams | undefined> &
  Record<'PostToGroupModal', (PostToGroupParams & NestedParams) | undefined> &
  Record<'EditProfileModal', (EditProfileParams & NestedParams) | undefined> &
  Record<'SettingsModal', SettingsParams | undefined> &
  Record<'ProfileContainer', ProfileParams | undefined> &
  Record<'GroupFeedContainer', GroupFeedParams | undefined> &
  Record<'GroupThreadContainer', GroupThreadParams | undefined> &
  Record<'ReactionsListContainer', ReactionsListParams> &
  Record<'ChatContainer' | 'ChatContainerMessages', ChatParams | undefined> &
  Record<'SearchContainer', SearchParams | undefined> &
  Record<'Bookmarks', { headerTitle?: string } | undefined> &
  Record<'NowPlayingModal', NowPlayingParams | undefined> &
  Record<'PodcastDetailContainer', PodcastDetailParams | undefined> &
  Record<'DiscoverCategoryContainer', DiscoverCategoryParams | undefined> &
  Record<UncheckedRoute, UncheckedParams> &
  Record<WebPageRoute, WebBrowserParams | undefined> &
  Record<'DiscoverWebBrowserModal', (WebBrowserParams & NestedParams) | undefined>;

/**
 * Derived from the keys, so a name added to one of the groups above is accepted here and in
 * `ScreenProps` at once.
 */
export type RouteName = keyof Screens;

declare global {
  // oxlint-disable-next-line typescript/no-namespace -- the navigation library reads the names there
  namespace ReactNavigation {
    // Has to be an interface, since a type alias can't merge with the library's own declaration.
    // The body stays empty because the members come from `Screens`.
    interface RootParamList extends Screens {}
  }
}
