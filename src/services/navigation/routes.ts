import type { QuestionRoute } from '@/config/questionRoutes';
import type {
  ChatParams,
  GroupFeedParams,
  GroupThreadParams,
  ModerationRouteParams,
  PhoneVerificationRouteParams,
  PostToGroupParams,
  ProfileParams,
  ProfileStepParams,
  ReactionsListParams,
  SearchParams,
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
  | 'EditProfileModal'
  | 'Settings'
  | 'AdTrackingModal'
  | 'GroupNotificationsModal'
  | 'PushOptInModal'
  | 'SearchModal'
  | 'DiscoverWebBrowserModal';

type PlainRoute =
  | 'WelcomeScreenContainer'
  | 'BirthdateHelpModal'
  | 'NoConnectionModal'
  | 'HomeFeedStack'
  | 'GroupsStack'
  | 'DiscoverStack'
  | 'MessagesContainer'
  | 'Bookmarks'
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
  | 'MemberPostsList'
  | 'PodcastDetailContainer'
  | 'NowPlayingModal'
  | 'DiscoverCategoryContainer';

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
  Record<'SettingsModal', { headerTitle?: string } | undefined> &
  Record<'ProfileContainer', ProfileParams | undefined> &
  Record<'GroupFeedContainer', GroupFeedParams | undefined> &
  Record<'GroupThreadContainer', GroupThreadParams | undefined> &
  Record<'ReactionsListContainer', ReactionsListParams> &
  Record<'ChatContainer' | 'ChatContainerMessages', ChatParams | undefined> &
  Record<'SearchContainer', SearchParams | undefined> &
  Record<DetailedRoute, Details> &
  Record<BrowserRoute, WebBrowserParams | undefined>;

export type RouteName = keyof Screens;

declare global {
  // oxlint-disable-next-line typescript/no-namespace -- the navigation library reads the names there
  namespace ReactNavigation {
    interface RootParamList extends Screens {}
  }
}
