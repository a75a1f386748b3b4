import type {
  GroupFeedParams,
  GroupThreadParams,
  ModerationRouteParams,
  PhoneVerificationRouteParams,
  PostToGroupParams,
  ProfileParams,
  ProfileStepParams,
  ReactionsListParams,
  WebBrowserParams,
} from './routeParams';

/** For routes whose screens say more themselves. */
type Details = { [detail: string]: unknown } | undefined;
/** The first screen of a stack within a stack. */
type Inner = { screen?: string; params?: object; initial?: boolean } | undefined;

type StepRoute =
  | 'SignUpContainer'
  | 'SignUpDiseaseTypeContainer'
  | 'SignUpDiagnosedDateContainer'
  | 'SignUpMedicationsContainer'
  | 'SignUpLocationContainer'
  | 'SignUpGenderContainer'
  | 'SignUpBirthdateContainer'
  | 'SignUpProfilePictureContainer'
  | 'SignUpProfilePictureCompleteContainer'
  | 'SignUpNameContainer'
  | 'SignUpUsernameContainer'
  | 'SignUpFormIcebreakerContainer'
  | 'SignUpPathologyContainer'
  | 'SignUpPathology2Container'
  | 'SignUpTreatmentContainer'
  | 'SignUpSeverity'
  | 'SignUpTopicsContainer'
  | 'SignUpPersonalityTypeContainer'
  | 'MoreInfoSeverityContainer'
  | 'PregnantNow'
  | 'AltTherapy'
  | 'MoreInfoWorkModal'
  | 'MoreInfoRelationship'
  | 'MoreInfoSeverity'
  | 'MoreInfoSubDiseaseType'
  | 'MoreInfoSymptoms'
  | 'MoreInfoTriggers'
  | 'MoreInfoComorbidity'
  | 'MoreInfoConditionTesting'
  | 'MoreInfoDiets'
  | 'MoreInfoChildren'
  | 'MoreInfoWork'
  | 'DiagnosedDate'
  | 'MoreInfoTreatment'
  | 'MoreInfoPersonalityType'
  | 'MoreInfoAboutMe'
  | 'MoreInfoIcebreaker'
  | 'MoreInfoMedications'
  | 'WhoKnows'
  | 'PersonalityType';

type VerificationRoute =
  | 'PhoneVerificationCodeInputContainer'
  | 'PhoneVerificationCodeVerifyContainer'
  | 'PhoneVerificationCodeInputModal'
  | 'PhoneVerificationCodeVerifyModal'
  | 'PhoneVerificationCodeInputForUnverified'
  | 'PhoneVerificationCodeVerifyForUnverified';

/** The questions as the profile editor opens them, each in a stack of its own. */
export type QuestionModal =
  | 'AboutMeModal'
  | 'AltTherapyModal'
  | 'DiseaseTypeModal'
  | 'DiagnosedDateModal'
  | 'GenderModal'
  | 'IcebreakerModal'
  | 'LocationModal'
  | 'MedicationsModal'
  | 'MoreInfoChildrenModal'
  | 'MoreInfoRelationshipModal'
  | 'MoreInfoSeverityModal'
  | 'MoreInfoSubDiseaseTypeModal'
  | 'MoreInfoSymptomsModal'
  | 'MoreInfoTriggersModal'
  | 'MoreInfoComorbidityModal'
  | 'MoreInfoConditionTestingModal'
  | 'MoreInfoDietsModal'
  | 'PathologyModal'
  | 'Pathology2Modal'
  | 'PersonalityTypeModal'
  | 'PregnantNowModal'
  | 'TopicsModal'
  | 'TreatmentModal'
  | 'WhoKnowsModal';

type StackRoute =
  | 'Welcome'
  | 'PhoneVerificationModals'
  | 'Tabs'
  | 'Main'
  | 'PostToGroupModalStack'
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
  | 'DiscoverAllPodcastsContainer'
  | 'WhatToAddInterstitialModal';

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
  | 'ChatContainer'
  | 'ChatContainerMessages'
  | 'MemberPostsList'
  | 'PodcastDetailContainer'
  | 'NowPlayingModal'
  | 'SearchContainer'
  | 'DiscoverCategoryContainer';

type BrowserRoute = 'WebBrowser' | 'WebBrowserModal' | 'DiscoverWebBrowserContainer';

/** Every screen of the app and what it is opened with. The names are known to links, pushes and analytics. */
export type Screens = Record<StepRoute, ProfileStepParams | undefined> &
  Record<VerificationRoute, PhoneVerificationRouteParams | undefined> &
  Record<QuestionModal, (ProfileStepParams & Inner) | undefined> &
  Record<StackRoute, Inner | Details> &
  Record<PlainRoute, undefined> &
  Record<ModerationRoute, ModerationRouteParams | undefined> &
  Record<'PostToGroupModal', (PostToGroupParams & Inner) | undefined> &
  Record<'SettingsModal', { headerTitle?: string } | undefined> &
  Record<'ProfileContainer', ProfileParams | undefined> &
  Record<'GroupFeedContainer', GroupFeedParams | undefined> &
  Record<'GroupThreadContainer', GroupThreadParams | undefined> &
  Record<'ReactionsListContainer', ReactionsListParams> &
  Record<DetailedRoute, Details> &
  Record<BrowserRoute, WebBrowserParams | undefined>;

export type RouteName = keyof Screens;

declare global {
  // oxlint-disable-next-line typescript/no-namespace -- the navigation library reads the names there
  namespace ReactNavigation {
    interface RootParamList extends Screens {}
  }
}
