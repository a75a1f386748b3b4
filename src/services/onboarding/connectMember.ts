import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { AccountHelper } from '@/services/session/AccountHelper';
import { currentSession } from '@/store/session';
import { showFailure } from './showFailure';

/**
 * Connects the chat. When that fails it says so and answers false; the step can be repeated. False as well for somebody
 * who has given up meanwhile.
 */
export async function connectMember(): Promise<boolean> {
  const session = currentSession();
  try {
    await AccountHelper.onPressConnect();
    return session === currentSession();
  } catch (failure) {
    if (session !== currentSession()) return false;
    QVErrorTracker.notify(failure);
    showFailure(strings.errors.login, failure, { delay: 0 });
    return false;
  }
}
