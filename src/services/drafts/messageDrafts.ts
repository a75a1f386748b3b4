import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import type { FeedMention } from '@/services/feeds/types';
import { member } from '@/services/session/appStore';

/** The unsent text of a conversation, a group or a post, with the data that its composer needs to continue. */
export interface MessageDraft {
  text: string;
  mentionedUsers?: FeedMention[];
  /** Whether the text belongs to a post that is being edited. */
  editingPost?: boolean;
  activityId?: string;
  /** Further data that the screen needs to restore the draft, such as the text before an edit. Must be serializable as JSON. */
  about?: unknown;
}

type Drafts = Record<string, MessageDraft | undefined>;
type PendingDraft = {
  draft: MessageDraft;
  memberId?: string;
  timer: ReturnType<typeof setTimeout>;
};

const KEY = constants.UNSENT_MESSAGES;
const SAVE_DELAY_MS = 1000;

/** Drafts that are saved when the member stops typing, by id. */
const pendingDrafts = new Map<string, PendingDraft>();
/** All drafts share one storage entry, so changes run one after the other. */
let lastChange: Promise<void> = Promise.resolve();

async function read(): Promise<Drafts> {
  try {
    const storedDrafts: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? '{}');
    return isObject(storedDrafts) ? (storedDrafts as Drafts) : {};
  } catch {
    return {}; // corrupted
  }
}

/** Runs `update` on all stored drafts. If it returns undefined, nothing is written. */
function updateStoredDrafts(update: (drafts: Drafts) => Drafts | undefined): Promise<void> {
  lastChange = lastChange
    .then(async () => {
      const drafts = update(await read());
      if (drafts) await deviceStore.setItem(KEY, JSON.stringify(drafts));
    })
    .catch((failure: unknown) => console.warn('The drafts were not kept', failure));
  return lastChange;
}

/** Cancels the delayed saving of a draft, and returns the draft. */
function takePendingDraft(id: string): PendingDraft | undefined {
  const pending = pendingDrafts.get(id);
  clearTimeout(pending?.timer);
  pendingDrafts.delete(id);
  return pending;
}

/** Saves a pending draft now, instead of when the member stops typing. Does nothing if there is no pending draft with this id. */
function savePendingDraft(id: string): void {
  const pending = takePendingDraft(id);
  if (!pending) return;
  const { draft, memberId } = pending;
  // A composer may save a text while its member signs out. The next member must not get it.
  void updateStoredDrafts((drafts) =>
    memberId === member().oauthId ? { ...drafts, [id]: draft } : undefined,
  );
}

/** Saves a draft on the device when the member stops typing. */
export function saveMessageInAsyncStorage(id: string, draft: MessageDraft): void {
  if (!id) return; // for example a thread that was opened without its post
  takePendingDraft(id);
  const timer = setTimeout(() => savePendingDraft(id), SAVE_DELAY_MS);
  pendingDrafts.set(id, { draft, memberId: member().oauthId, timer });
}

/** Like `savePendingDraft`, but resolves once the draft is stored. For data that must not get lost if the app is closed. */
export function flushDraft(id: string): Promise<void> {
  savePendingDraft(id);
  return lastChange;
}

/** Returns the draft, including changes that aren't saved yet. */
export async function getMessageFromAsyncStorage(id: string): Promise<MessageDraft | undefined> {
  await flushDraft(id);
  return (await read())[id];
}

/** Returns all drafts whose ids begin with a prefix, oldest first. */
export async function getDraftsWithPrefix(
  prefix: string,
): Promise<[id: string, draft: MessageDraft][]> {
  for (const id of [...pendingDrafts.keys()]) if (id.startsWith(prefix)) savePendingDraft(id);
  await lastChange;
  return Object.entries(await read()).flatMap(([id, draft]) =>
    id.startsWith(prefix) && draft ? [[id, draft]] : [],
  );
}

/** Deletes a draft, including changes that aren't saved yet. */
export function clearMessageFromAsyncStorage(id: string): Promise<void> {
  takePendingDraft(id);
  return updateStoredDrafts(({ [id]: deleted, ...others }) => deleted && others);
}

// The system may close the app in the background.
notificationEventBus.on('APP_MOVED_TO_BACKGROUND', () => {
  for (const id of [...pendingDrafts.keys()]) savePendingDraft(id);
});
