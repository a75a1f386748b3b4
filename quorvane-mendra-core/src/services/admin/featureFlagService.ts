/*
 * Loads and saves the feature switches of each app through the admin service, with failures
 * passing through `withErrorReporting` under the function's name.
 */
import { adminGet, adminPost, type ListAnswer } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

/** Features that are enabled in an app's web front end. */
export interface FeatureFlagConfig {
  _id?: string;
  /**
   * The only required field. Every switch is optional, so code that reads one must handle
   * undefined as well as true and false.
   */
  appName: string;
  loginViewEnabled?: boolean;
  loginQuorvaneEnabled?: boolean;
  loginGoogleEnabled?: boolean;
  loginAppleEnabled?: boolean;
  loginFacebookEnabled?: boolean;
  registrationViewEnabled?: boolean;
  resetPasswordViewEnabled?: boolean;
  maintenanceModeEnabled?: boolean;
  created?: string;
  lastUpdated?: string;
  lastUpdatedBy?: string;
  deleted?: boolean;
  deletedDate?: string;
}

export async function getFeatureFlags(): Promise<ListAnswer<FeatureFlagConfig>> {
  return withErrorReporting('getFeatureFlags', adminGet('/featureFlags'));
}

export async function saveFeatureFlag(featureFlag: FeatureFlagConfig): Promise<unknown> {
  return withErrorReporting('saveFeatureFlag', adminPost('/featureFlags', { featureFlag }));
}
