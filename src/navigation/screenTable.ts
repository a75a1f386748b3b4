import type { ComponentType } from 'react';
import { AdTrackingModalContainer } from '@/screens/adTracking/AdTrackingModalContainer';
import { DiscoverWebBrowserContainer } from '@/screens/browser/DiscoverWebBrowserContainer';
import { WebBrowser } from '@/screens/browser/WebBrowser';
import { BirthdateHelpContainer } from '@/screens/help/BirthdateHelpContainer';
import { NoConnectionModalContainer } from '@/screens/help/NoConnectionModalContainer';
import { HomeFeedContainerWrapper } from '@/screens/home/HomeFeedContainerWrapper';
import { BlockUserContainer } from '@/screens/moderation/BlockUserContainer';
import { HideUserContainer } from '@/screens/moderation/HideUserContainer';
import { ReportDetailContainer } from '@/screens/moderation/ReportDetailContainer';
import { ReportUserContainer } from '@/screens/moderation/ReportUserContainer';
import { SupportUserContainer } from '@/screens/moderation/SupportUserContainer';
import { UserModerationContainer } from '@/screens/moderation/UserModerationContainer';
import { ProfileContainer } from '@/screens/profile/ProfileContainer';
import { PushOptInContainer } from '@/screens/pushOptIn/PushOptInContainer';
import { SignUpDiseaseTypeContainer } from '@/screens/questions/condition/SignUpDiseaseTypeContainer';
import { SignUpPathology2Container } from '@/screens/questions/condition/SignUpPathology2Container';
import { SignUpPathologyContainer } from '@/screens/questions/condition/SignUpPathologyContainer';
import { SignUpLocationContainer } from '@/screens/questions/location/SignUpLocationContainer';
import { SignUpBirthdateContainer } from '@/screens/questions/person/SignUpBirthdateContainer';
import { SignUpGenderContainer } from '@/screens/questions/person/SignUpGenderContainer';
import { SignUpProfilePictureCompleteContainer } from '@/screens/questions/picture/SignUpProfilePictureCompleteContainer';
import { SignUpProfilePictureContainer } from '@/screens/questions/picture/SignUpProfilePictureContainer';
import { SettingsContainer } from '@/screens/settings/SettingsContainer';
import { ForgotPasswordContainer } from '@/screens/signin/ForgotPasswordContainer';
import { SignInContainer } from '@/screens/signin/SignInContainer';
import { SignUpCaregiverContainer } from '@/screens/signup/caregiver/SignUpCaregiverContainer';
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
  BlockUserContainer,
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
  HideUserContainer,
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
  PasskeySmsOptionContainer,
  PhoneVerificationCodeInputContainer,
  PhoneVerificationCodeVerifyContainer,
  PodcastDetailContainer: toCome,
  PostToGroupContainer: toCome,
  ProfileContainer,
  PushOptInContainer,
  ReactionsListContainer: toCome,
  ReportDetailContainer,
  ReportUserContainer,
  SearchContainerWrapper: toCome,
  SettingsContainer,
  SignInContainer,
  SignUpAltTherapyContainer: toCome,
  SignUpBirthdateContainer,
  SignUpCaregiverContainer,
  SignUpContainer,
  SignUpDiagnosedDateContainer: toCome,
  SignUpDiseaseTypeContainer,
  SignUpFormAboutMeContainer: toCome,
  SignUpFormIcebreakerContainer: toCome,
  SignUpGenderContainer,
  SignUpLocationContainer,
  SignUpMedicationsContainer: toCome,
  SignUpNameContainer: toCome,
  SignUpPathology2Container,
  SignUpPathologyContainer,
  SignUpPersonalityTypeContainer: toCome,
  SignUpPregnantNowContainer: toCome,
  SignUpProfilePictureCompleteContainer,
  SignUpProfilePictureContainer,
  SignUpTopicsContainer: toCome,
  SignUpTreatmentContainer: toCome,
  SignUpUsernameContainer,
  SupportUserContainer,
  UserModerationContainer,
  WebBrowser,
  WelcomeScreenContainer,
  WhatToAddInterstitialContainer: toCome,
  WhoKnowsContainer: toCome,
  YourProfileContainerWrapper: toCome,
};
