/*
 * Shows either the caregiver form or its confirmation, depending on the successScreen route param.
 * The form sets that param when it navigates after a successful request, and passes `from` along
 * for the analytics event.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { CaregiverForm } from './CaregiverForm';
import { CaregiverSuccessForm } from './CaregiverSuccessForm';

type Params = ProfileStepParams & { successScreen?: boolean };

const { CAREGIVER_SCREEN, CAREGIVER_SUCCESS_SCREEN, ONBOARDING } = analyticsEvents;

/** Sign-up step for caregivers, and the confirmation after it. */
export function SignUpCaregiverContainer() {
  // A route without params shows the form, because successScreen then defaults to false.
  const { params = {} } = useRoute<RouteProp<Record<string, Params | undefined>>>();
  const { successScreen = false, from, onboardingIndex } = params;
  // Tracks a view on mount, and again if the same instance receives another page or origin.
  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(
      successScreen ? CAREGIVER_SUCCESS_SCREEN : CAREGIVER_SCREEN,
    );
    const event = successScreen ? ONBOARDING.CAREGIVER_SUCCESS : ONBOARDING.CAREGIVER;
    QVAnalytics.event(event, { from });
  }, [successScreen, from]);
  return successScreen ? (
    <CaregiverSuccessForm />
  ) : (
    <CaregiverForm onboardingIndex={onboardingIndex} />
  );
}
