import type { DeviceKey } from '@/platform/stores/deviceKeys';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';

const { HINTS_PROFILE_BUTTON, SHOW_HINTS_PROFILE_BUTTON } = constants;

type SeenByMember = Record<string, true | undefined>;

const loadSeen = async (key: DeviceKey): Promise<SeenByMember> =>
  JSON.parse((await deviceStore.getItem(key)) ?? '{}');

/** Whether the member has seen the hint on this device. */
export const checkHintsSeen = async (key: DeviceKey, memberId: string): Promise<boolean> =>
  (await loadSeen(key))[memberId] === true;

let lastWrite: Promise<void> = Promise.resolve();

/** Marks a hint as seen by the member on this device. Writes run one after the other, so that none is lost. */
export function setHintsSeen(key: DeviceKey, memberId: string): Promise<void> {
  const markAsSeen = async () => {
    const seen = await loadSeen(key);
    await deviceStore.setItem(key, JSON.stringify({ ...seen, [memberId]: true }));
  };
  const result = lastWrite.then(markAsSeen);
  lastWrite = result.catch(() => {});
  return result;
}

/**
 * Highlights the button of the member's own profile when they view the same tab for the second time. Only once per device, and
 * only for members whose session was restored. `screenViews` counts the views of the tab in this session.
 */
export async function showProfileHintForReturningUser(
  screenViews: number,
  { isAutoLoggedIn }: { isAutoLoggedIn?: boolean },
): Promise<void> {
  if (screenViews < 2 || !isAutoLoggedIn) return;
  if (await deviceStore.getItem(HINTS_PROFILE_BUTTON)) return;
  notificationEventBus.trigger(SHOW_HINTS_PROFILE_BUTTON);
  await deviceStore.setItem(HINTS_PROFILE_BUTTON, 'true');
}
