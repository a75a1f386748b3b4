import { ChatError, chatClient, chatErrorCodes } from '@/platform/chat';
import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions } from '@/services/session/appStore';
import { logOut } from '@/services/session/logOut';

/** A push token that is no longer registered is just as well. */
const unregisterFromChat = () =>
  new Promise<void>((resolve, reject) => {
    actions().disableUserMessageNotificationsForToken((_, failure) => {
      const isDone =
        !failure ||
        (failure instanceof ChatError && failure.code === chatErrorCodes.pushTokenUnknown);
      if (isDone) resolve();
      else reject(failure);
    });
  });

/**
 * Signs the member out so that the welcome screen can set up the second factor. Fails when a service can't let go of
 * this device: the member stays signed in then.
 */
export async function enrollMFA(): Promise<void> {
  await deviceStore.setItem(constants.ENABLE_MFA, 'true');
  await actions().logoutUser();
  QVAnalytics.disableDeviceForCurrentUser();
  await unregisterFromChat();
  await chatClient().disconnect();
  await logOut();
}
