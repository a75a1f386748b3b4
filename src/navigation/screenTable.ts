import type { ComponentType } from 'react';
import { AdTrackingModalContainer } from '@/screens/adTracking/AdTrackingModalContainer';
import { DiscoverWebBrowserContainer } from '@/screens/browser/DiscoverWebBrowserContainer';
import { WebBrowser } from '@/screens/browser/WebBrowser';
import { BirthdateHelpContainer } from '@/screens/help/BirthdateHelpContainer';
import { NoConnectionModalContainer } from '@/screens/help/NoConnectionModalContainer';
import { PushOptInContainer } from '@/screens/pushOptIn/PushOptInContainer';
import { ForgotPasswordContainer } from '@/screens/signin/ForgotPasswordContainer';
import { SignInContainer } from '@/screens/signin/SignInContainer';
import { PasskeySmsOptionContainer } from '@/screens/signup/PasskeySmsOptionContainer';
import { PhoneVerificationCodeInputContainer } from '@/screens/signup/phone/PhoneVerificationCodeInputContainer';
import { PhoneVerificationCodeVerifyContainer } from '@/screens/signup/phone/PhoneVerificationCodeVerifyContainer';
import { SignUpContainer } from '@/screens/signup/SignUpContainer';
import { SignUpUsernameContainer } from '@/screens/signup/SignUpUsernameContainer';
import { WelcomeScreenContainer } from '@/screens/welcome/WelcomeScreenContainer';
import { ToComePage } from './ToComePage';

/** The screens that are still to come lead to one shared page. */
const toCome: ComponentType = ToComePage;

/** Every screen of the app by its component's name. One screen may stand under several routes. */
export const screens = {
  AdTrackingModalContainer,
  BirthdateHelpContainer,
  BlockUserContainer: toCome,
  BookmarksContainer: toCome,
  ChatContainer: toCome,
  DiscoverAllPodcastsContainer: toCome,
  DiscoverCategoryContainer: toCome,
  DiscoverCategoryListContainerWrapper: toCome,
  DiscoverWebBrowserContainer,
  EditProfileContainer: toCome,
  ForgotPasswordContainer,
  GroupFeedContainer: toCome,
  GroupNotificationsContainer: toCome,
  GroupThreadContainer: toCome,
  GroupsContainerWrapper: toCome,
  HideUserContainer: toCome,
  HomeFeedContainerWrapper: toCome,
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
  PasskeySmsOptionContainer,
  PhoneVerificationCodeInputContainer,
  PhoneVerificationCodeVerifyContainer,
  PodcastDetailContainer: toCome,
  PostToGroupContainer: toCome,
  ProfileContainer: toCome,
  PushOptInContainer,
  ReactionsListContainer: toCome,
  ReportDetailContainer: toCome,
  ReportUserContainer: toCome,
  SearchContainerWrapper: toCome,
  SettingsContainer: toCome,
  SignInContainer,
  SignUpAltTherapyContainer: toCome,
  SignUpBirthdateContainer: toCome,
  SignUpCaregiverContainer: toCome,
  SignUpContainer,
  SignUpDiagnosedDateContainer: toCome,
  SignUpDiseaseTypeContainer: toCome,
  SignUpFormAboutMeContainer: toCome,
  SignUpFormIcebreakerContainer: toCome,
  SignUpGenderContainer: toCome,
  SignUpLocationContainer: toCome,
  SignUpMedicationsContainer: toCome,
  SignUpNameContainer: toCome,
  SignUpPathology2Container: toCome,
  SignUpPathologyContainer: toCome,
  SignUpPersonalityTypeContainer: toCome,
  SignUpPregnantNowContainer: toCome,
  SignUpProfilePictureCompleteContainer: toCome,
  SignUpProfilePictureContainer: toCome,
  SignUpTopicsContainer: toCome,
  SignUpTreatmentContainer: toCome,
  SignUpUsernameContainer,
  SupportUserContainer: toCome,
  UserModerationContainer: toCome,
  WebBrowser,
  WelcomeScreenContainer,
  WhatToAddInterstitialContainer: toCome,
  WhoKnowsContainer: toCome,
  YourProfileContainerWrapper: toCome,
};
