import { deviceStore } from '@/platform/deviceStore';

type Seen = Record<string, true | undefined>;

const read = async (key: string): Promise<Seen> =>
  JSON.parse((await deviceStore.getItem(key)) ?? '{}');

export const checkHintsSeen = async (key: string, memberId: string): Promise<boolean> =>
  (await read(key))[memberId] === true;

let lastWrite: Promise<void> = Promise.resolve();

/** Marks a hint as seen by the member on this device. One mark after the other, so that none is lost. */
export function setHintsSeen(key: string, memberId: string): Promise<void> {
  const write = async () => {
    const seen = await read(key);
    await deviceStore.setItem(key, JSON.stringify({ ...seen, [memberId]: true }));
  };
  const written = lastWrite.then(write);
  lastWrite = written.catch(() => {});
  return written;
}
