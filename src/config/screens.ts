import { mergeDeep } from '@/resources/mergeDeep';

const shared = {
  diagnosisMonth: true, // questions about the diagnosis also ask for the month
  diseaseTypeMinimumNumberOfUsers: 1, // options with fewer members don't show their number
  onboardingAboutMeTweak: false, // whether a remote feature flag can skip the topics and personality steps
  showCaregiverOptionWithSeverityOnboarding: false,
  showPrivacySettings: false,
  showRateThisApp: false,
  showBonusChatSuggestion: false,
  showSplashScreenSpinnerAtBottomOfScreen: false,
  searchEnabled: true,
  whatsNewPodcasts: true,
};

const edition = {
  diagnosisMonth: true,
  diseaseTypeMinimumNumberOfUsers: 1000,
  onboardingAboutMeTweak: false,
  showPrivacySettings: true,
  showRateThisApp: false,
  showBonusChatSuggestion: true,
  showSplashScreenSpinnerAtBottomOfScreen: true,
  whatsNewPodcasts: false,
};

/** Feature flags and limits of this edition's screens. */
export const screens = mergeDeep(shared, edition);
