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

/** For routes whose screens say more themselves. */
type Details = { [detail: string]: unknown } | undefined;
/** The first screen of a stack within a stack. */
type Inner = { screen?: string; params?: object; initial?: boolean } | undefined;

/** Further names of pages that ask a question. */
type OtherStepRoute = 'MoreInfoWorkModal' | 'PersonalityType';

type VerificationRoute =
  | 'PhoneVerificationCodeInputContainer'
  | 'PhoneVerificationCodeVerifyContainer'
  | 'PhoneVerificationCodeInputModal'
  | 'PhoneVerificationCodeVerifyModal'
  | 'PhoneVerificationCodeInputForUnverified'
  | 'PhoneVerificationCodeVerifyForUnverified';

type StackRoute =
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

type PlainRoute =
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

type DetailedRoute =
  | 'SignInContainer'
  | 'ForgotPasswordContainer'
  | 'SignUpCaregiverContainer'
  | 'SignUpCaregiverSuccessContainer'
  | 'PasskeySmsOptionContainer'
  | 'MemberPostsList';

type BrowserRoute = 'WebBrowser' | 'WebBrowserModal' | 'DiscoverWebBrowserContainer';

/** Every screen of the app and what it is opened with. The names are known to links, pushes and analytics. */
export type Screens = Record<
  Exclude<QuestionRoute, QuestionRoute<'edit'>> | OtherStepRoute,
  ProfileStepParams | undefined
> &
  Record<VerificationRoute, PhoneVerificationRouteParams | undefined> &
  Record<QuestionRoute<'edit'>, (ProfileStepParams & Inner) | undefined> &
  Record<StackRoute, Inner | Details> &
  Record<PlainRoute, undefined> &
  Record<'WhatToAddInterstitialModal', { onPressContinue?: () => void } | undefined> &
  Record<ModerationRoute, ModerationRouteParams | undefined> &
  Record<'PostToGroupModal', (PostToGroupParams & Inner) | undefined> &
  Record<'EditProfileModal', (EditProfileParams & Inner) | undefined> &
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
  Record<DetailedRoute, Details> &
  Record<BrowserRoute, WebBrowserParams | undefined> &
  Record<'DiscoverWebBrowserModal', (WebBrowserParams & Inner) | undefined>;

export type RouteName = keyof Screens;

declare global {
  // oxlint-disable-next-line typescript/no-namespace -- the navigation library reads the names there
  namespace ReactNavigation {
    interface RootParamList extends Screens {}
  }
}
