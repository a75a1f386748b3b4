import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import { logOutAtAllServices } from '@/services/session/logOutAtAllServices';

/** Signs the member out. The sign-in page then opens, and sets up the second factor. Rejects if the member stays signed in. */
export async function logOutToEnrollMFA(): Promise<void> {
  await deviceStore.setItem(constants.ENABLE_MFA, 'true');
  await logOutAtAllServices();
}
