/*
 * Reads remote flags by name and applies one of them to the list of profile steps. A flag that
 * can't be read counts as not set, so a failed request leaves the sign-up unchanged.
 */
import { QVConfig } from '@/config/QVConfig';
import { screens } from '@/config/screens';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { QVUtil } from '@/platform/QVUtil';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

/** Remote feature flags. */
export const QVTweaks = {
  getTweak: async (name: string): Promise<string | null> => {
    try {
      // The await is needed: without it, a rejected promise would bypass the catch and reach the
      // caller.
      return await QVUtil.getTweak(name);
    } catch {
      return null;
    }
  },

  /** Removes the questions about topics and personality type from the sign-up if the flag is set. */
  hideOnboardingAboutMeTweak: async (): Promise<void> => {
    if (!screens.onboardingAboutMeTweak) return;
    try {
      // A null or empty flag is parsed as "false" and ends the function below, while "true"
      // disables both steps. Text that isn't valid JSON throws and is reported in the catch.
      const value: unknown = JSON.parse(
        (await QVTweaks.getTweak('hideOnboardingAboutMe')) || 'false',
      );
      if (!value) return;
      const { SCREEN_TOPICS, SCREEN_PERSONALITY_TYPE } = constants;
      QVConfig.updateProfileScreensStatus([SCREEN_TOPICS, SCREEN_PERSONALITY_TYPE], false);
      if (QVConfig.get('devMode')) {
        QVAlerts.showToast(`hideOnboardingAboutMe: ${JSON.stringify(value)}`);
      }
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
  },
};
