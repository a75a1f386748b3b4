import type { DeviceKey } from '@/platform/stores/deviceKeys';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';

const { HINTS_PROFILE_BUTTON, SHOW_HINTS_PROFILE_BUTTON } = constants;

type Seen = Record<string, true | undefined>;

const read = async (key: DeviceKey): Promise<Seen> =>
  JSON.parse((await deviceStore.getItem(key)) ?? '{}');

export const checkHintsSeen = async (key: DeviceKey, memberId: string): Promise<boolean> =>
  (await read(key))[memberId] === true;

let lastWrite: Promise<void> = Promise.resolve();

/** Marks a hint as seen by the member on this device. One mark after the other, so that none is lost. */
export function setHintsSeen(key: DeviceKey, memberId: string): Promise<void> {
  const write = async () => {
    const seen = await read(key);
    await deviceStore.setItem(key, JSON.stringify({ ...seen, [memberId]: true }));
  };
  const written = lastWrite.then(write);
  lastWrite = written.catch(() => {});
  return written;
}

/**
 * Who comes back to the app is once shown, on each device, where the own profile is. The tabs ask at each of their views
 * from the second one on.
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
