/*
 * Decides for each screen how its code gets into the app. The screens imported at the top load
 * together with this table, while those made with later get a loader and a component name, so the
 * table itself doesn't import their modules. Screens with the same loader share one module, which
 * arrives as a whole. fetchAhead requests two of these modules before they are needed, after a
 * delay that its caller can cancel.
 */
import type { ComponentType } from 'react';
import { AdTrackingModalContainer } from '@/screens/adTracking/AdTrackingModalContainer';
import { NoConnectionModalContainer } from '@/screens/help/NoConnectionModalContainer';
import { HomeFeedContainerWrapper } from '@/screens/home/HomeFeedContainerWrapper';
import { PushOptInContainer } from '@/screens/pushOptIn/PushOptInContainer';
import { fetchPages, later } from './later';
import { ToComePage } from './ToComePage';

// Home doesn't wait for the code of these. What is opened one after the other comes together.
const community = () => import('./pages/community');
/**
 * The import stands inside a function because import() starts loading as soon as it runs; directly
 * at module level, it would fetch the code together with this table. Once it has succeeded,
 * further calls resolve to the same module without evaluating it again. fetchAhead leaves this
 * group out.
 */
const account = () => import('./pages/account');
/**
 * SettingsContainer is the entry in the table that uses this module. A screen added to the group
 * is also fetched ahead, because fetchAhead requests the module and not single screens.
 */
const own = () => import('./pages/own');

/** What home leads to is there by the time it is opened. */
export function fetchAhead(): () => void {
  // Both groups are requested at the same time. Promise.all rejects as soon as one fails but
  // doesn't stop the other, so own can still arrive when community fails.
  const fetchAll = () => Promise.all([fetchPages(community), fetchPages(own)]);
  // Nothing is requested during the first 3000 ms after the call. Nobody awaits this promise, so
  // without the empty catch a failed download would surface as an unhandled rejection.
  const timer = setTimeout(() => void fetchAll().catch(() => {}), 3000);
  // Cancels only the wait. Called after 1000 ms, it prevents both requests; called after 4000 ms,
  // it changes nothing, because the timer has fired and a started import can't be aborted. A React
  // effect can return this function as its cleanup.
  return () => clearTimeout(timer);
}

/** The screens that are still to come lead to one shared page. */
const toCome: ComponentType = ToComePage;

/** Every screen of the app by its component's name. One screen may stand under several routes. */
export const screens = {
  AdTrackingModalContainer,
  BirthdateHelpContainer: later(account, 'BirthdateHelpContainer'),
  BlockUserContainer: later(community, 'BlockUserContainer'),
  BookmarksContainer: toCome,
  ChatContainer: toCome,
  DiscoverAllPodcastsContainer: toCome,
  DiscoverCategoryContainer: toCome,
  DiscoverCategoryListContainerWrapper: toCome,
  DiscoverWebBrowserContainer: later(community, 'DiscoverWebBrowserContainer'),
  EditProfileContainer: toCome,
  ForgotPasswordContainer: later(account, 'ForgotPasswordContainer'),
  GroupFeedContainer: later(community, 'GroupFeedContainer'),
  GroupNotificationsContainer: later(community, 'GroupNotificationsContainer'),
  GroupThreadContainer: later(community, 'GroupThreadContainer'),
  GroupsContainerWrapper: later(community, 'GroupsContainerWrapper'),
  HideUserContainer: later(community, 'HideUserContainer'),
  HomeFeedContainerWrapper,
  MemberPostsList: toCome,
  MessagesContainerWrapper: toCome,
  MoreInfoChildrenContainer: toCome,
  MoreInfoComorbidityContainer: toCome,
  MoreInfoConditionTestingContainer: toCome,
  MoreInfoDietsContainer: toCome,
  MoreInfoRelationshipContainer: toCome,
  MoreInfoSeverityContainer: toCome,
  MoreInfoSubDiseaseTypeContainer: toCome,
  MoreInfoSymptomsContainer: toCome,
  MoreInfoTriggersContainer: toCome,
  MoreInfoWorkContainer: toCome,
  NoConnectionModalContainer,
  NowPlayingModalContainer: toCome,
  PasskeySmsOptionContainer: later(account, 'PasskeySmsOptionContainer'),
  PhoneVerificationCodeInputContainer: later(account, 'PhoneVerificationCodeInputContainer'),
  PhoneVerificationCodeVerifyContainer: later(account, 'PhoneVerificationCodeVerifyContainer'),
  PodcastDetailContainer: toCome,
  PostToGroupContainer: later(community, 'PostToGroupContainer'),
  ProfileContainer: later(community, 'ProfileContainer'),
  PushOptInContainer,
  ReactionsListContainer: later(community, 'ReactionsListContainer'),
  ReportDetailContainer: later(community, 'ReportDetailContainer'),
  ReportUserContainer: later(community, 'ReportUserContainer'),
  SearchContainerWrapper: toCome,
  SettingsContainer: later(own, 'SettingsContainer'),
  SignInContainer: later(account, 'SignInContainer'),
  SignUpAltTherapyContainer: toCome,
  SignUpBirthdateContainer: later(account, 'SignUpBirthdateContainer'),
  SignUpCaregiverContainer: later(account, 'SignUpCaregiverContainer'),
  SignUpContainer: later(account, 'SignUpContainer'),
  SignUpDiagnosedDateContainer: toCome,
  SignUpDiseaseTypeContainer: later(account, 'SignUpDiseaseTypeContainer'),
  SignUpFormAboutMeContainer: toCome,
  SignUpFormIcebreakerContainer: toCome,
  SignUpGenderContainer: later(account, 'SignUpGenderContainer'),
  SignUpLocationContainer: later(account, 'SignUpLocationContainer'),
  SignUpMedicationsContainer: toCome,
  SignUpNameContainer: toCome,
  SignUpPathology2Container: later(account, 'SignUpPathology2Container'),
  SignUpPathologyContainer: later(account, 'SignUpPathologyContainer'),
  SignUpPersonalityTypeContainer: toCome,
  SignUpPregnantNowContainer: toCome,
  SignUpProfilePictureCompleteContainer: later(account, 'SignUpProfilePictureCompleteContainer'),
  SignUpProfilePictureContainer: later(account, 'SignUpProfilePictureContainer'),
  SignUpTopicsContainer: toCome,
  SignUpTreatmentContainer: toCome,
  SignUpUsernameContainer: later(account, 'SignUpUsernameContainer'),
  SupportUserContainer: later(community, 'SupportUserContainer'),
  UserModerationContainer: later(community, 'UserModerationContainer'),
  WebBrowser: later(community, 'WebBrowser'),
  WelcomeScreenContainer: later(account, 'WelcomeScreenContainer'),
  WhatToAddInterstitialContainer: toCome,
  WhoKnowsContainer: toCome,
  YourProfileContainerWrapper: toCome,
};
