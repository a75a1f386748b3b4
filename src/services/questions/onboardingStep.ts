import { QVConfig } from '@/config/QVConfig';

/** What a sign-up step needs to know of its own place, which counts from 1. Outside a sign-up both are false. */
export function onboardingStep(onboardingIndex?: number): {
  /** With it the account is made. */
  isFinal: boolean;
  isBackHidden: boolean;
} {
  const place = Number(onboardingIndex);
  if (!(place >= 1)) return { isFinal: false, isBackHidden: false };
  const { index, backButtonHidden } = QVConfig.getOnboardingScreen(place - 1);
  return {
    isFinal: index === QVConfig.getFinalOnboardingScreen().index,
    isBackHidden: backButtonHidden,
  };
}
