import { actions, member } from '@/services/session/appStore';
import { endAttempt } from '@/store/attempt';
import { initialState } from '@/store/user/initialState';

/** The option lists and what tells of this device are nobody's. */
const lasting = ['auth', 'deviceUuid', 'mixpanelDistinctId'];

/** Somebody begins to sign in or up: nothing of what was typed or half done before goes into their record. */
export function startAfresh(): void {
  endAttempt();
  const blank: Partial<Record<string, unknown>> = { ...initialState };
  const former = Object.keys(member()).filter((field) => !lasting.includes(field));
  void actions().setUserProfile(Object.fromEntries(former.map((field) => [field, blank[field]])));
}
