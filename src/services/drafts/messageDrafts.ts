import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import type { FeedMention } from '@/services/feeds/types';
import { member } from '@/services/session/appStore';

/** The unsent text of a conversation, a group or a post, and what its composer needs to go on with it. */
export interface MessageDraft {
  text: string;
  mentionedUsers?: FeedMention[];
  /** The text belongs to a post that is being edited. */
  editingPost?: boolean;
  activityId?: string;
  /** What the page around the composer needs besides, as plain data. */
  about?: unknown;
}

type Drafts = Record<string, MessageDraft | undefined>;
type Writing = { draft: MessageDraft; by?: string; timer: ReturnType<typeof setTimeout> };

const KEY = constants.UNSENT_MESSAGES;
const PAUSE = 1000;

/** Texts that wait for a pause in the writing, each for its own. */
const waiting = new Map<string, Writing>();
/** All drafts share one entry of the store, so one change follows the other. */
let lastChange: Promise<void> = Promise.resolve();

async function read(): Promise<Drafts> {
  try {
    const kept: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? '{}');
    return isObject(kept) ? (kept as Drafts) : {};
  } catch {
    return {}; // unreadable drafts count as none
  }
}

function change(update: (drafts: Drafts) => Drafts | undefined): Promise<void> {
  lastChange = lastChange
    .then(async () => {
      const drafts = update(await read());
      if (drafts) await deviceStore.setItem(KEY, JSON.stringify(drafts));
    })
    .catch((failure: unknown) => console.warn('The drafts were not kept', failure));
  return lastChange;
}

function take(id: string): Writing | undefined {
  const writing = waiting.get(id);
  clearTimeout(writing?.timer);
  waiting.delete(id);
  return writing;
}

function write(id: string): void {
  const writing = take(id);
  if (!writing) return;
  const { draft, by } = writing;
  // A composer may save as its member signs out. The text must not reach whoever signs in next.
  void change((drafts) => (by === member().oauthId ? { ...drafts, [id]: draft } : undefined));
}

/** Keeps the text on the device as soon as the member pauses. */
export function saveMessageInAsyncStorage(id: string, draft: MessageDraft): void {
  if (!id) return;
  take(id);
  const timer = setTimeout(() => write(id), PAUSE);
  waiting.set(id, { draft, by: member().oauthId, timer });
}

/** For what the device has to know before anything else happens: the app may end at any moment. */
export function writeDown(id: string): Promise<void> {
  write(id);
  return lastChange;
}

/** Also finds what was written a moment ago. */
export async function getMessageFromAsyncStorage(id: string): Promise<MessageDraft | undefined> {
  await writeDown(id);
  return (await read())[id];
}

/** All whose ids begin so, in the order they were begun. */
export async function getDraftsUnder(start: string): Promise<[id: string, draft: MessageDraft][]> {
  for (const id of [...waiting.keys()]) if (id.startsWith(start)) write(id);
  await lastChange;
  return Object.entries(await read()).flatMap(([id, draft]) =>
    id.startsWith(start) && draft ? [[id, draft]] : [],
  );
}

/** For a text that was sent or given up. What is written from now on is a new draft. */
export function clearMessageFromAsyncStorage(id: string): Promise<void> {
  take(id);
  return change(({ [id]: former, ...others }) => former && others);
}

// The app may not come back.
notificationEventBus.on('APP_MOVED_TO_BACKGROUND', () => {
  for (const id of [...waiting.keys()]) write(id);
});
