import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { AccountHelper } from '@/services/session/AccountHelper';
import { showFailure } from './showFailure';

/** Connects the chat. When that fails it says so and answers false; the step can be repeated. */
export async function connectMember(): Promise<boolean> {
  try {
    await AccountHelper.onPressConnect();
    return true;
  } catch (failure) {
    QVErrorTracker.notify(failure);
    showFailure(strings.errors.login, failure, { delay: 0 });
    return false;
  }
}
