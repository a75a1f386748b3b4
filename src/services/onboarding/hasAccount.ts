import { member } from '@/services/session/appStore';

/** Whether the back end already has an account for the user in the store, who may not be signed in yet. */
export const hasAccount = (): boolean => member().coreTokenData.accessToken !== '';
