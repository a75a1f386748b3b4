import { member } from '@/services/session/appStore';

/** Whether the person in the store is known to the back end already, though not signed in. */
export const hasAccount = (): boolean => member().coreTokenData.accessToken !== '';
