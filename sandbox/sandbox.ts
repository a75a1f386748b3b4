import { withoutFeedPrototypes, FeedStore } from './feeds';
import { PushPages } from './push/pages';
import { withoutPrototype } from './world/withoutPrototype';
import { createSampleWorld } from './world/fromSeed';
import type { Passkey, World } from './world/types';

interface SentMessage {
  to: string;
  text: string;
  at: number;
}

interface Expiring {
  expires: number;
}

/** Short-lived state of unfinished sign-ins, sign-ups and uploads. Not saved to disk. */
class Pending {
  /** Text-message codes by phone number. */
  readonly phoneCodes = new Map<string, Expiring & { code: string; tries: number }>();
  /** Verified phone numbers that no account uses yet. */
  readonly verifiedPhones = new Map<string, Expiring>();
  /** Passkeys registered before their account exists, by email address. */
  readonly newPasskeys = new Map<string, Expiring & { passkey: Passkey }>();
  /** WebAuthn challenges, by email address when registering and by options id when signing in. */
  readonly challenges = new Map<string, Expiring & { challenge: string }>();
  /** Email addresses of members who entered their password in the web front end, but not the second factor. */
  readonly passwordChecked = new Map<string, Expiring>();
  /** Paths below "/files/" to which a photo may be uploaded. */
  readonly uploads = new Map<string, Expiring>();
  /** Pending password resets, by the token in the email. */
  readonly resets = new Map<string, Expiring & { memberId: string }>();
}

/** Removes the prototypes of all maps whose keys come from clients. */
function withSafeMaps(world: World): World {
  const { members, sessions, closedAccounts, files, feeds } = world;
  for (const map of [members, sessions, closedAccounts, files]) withoutPrototype(map);
  withoutFeedPrototypes(feeds);
  return world;
}

/** State shared by all services. */
export class Sandbox {
  /** Replaced on reset, so read it again for each request. */
  world: World;
  pending = new Pending();
  /** Text messages and emails, oldest first. */
  outbox: SentMessage[] = [];
  /** Open pages of the browser build, which receive pushes. */
  readonly pushPages = new PushPages();
  /** Sends an edited post to the web front end. Set by EditedPosts. */
  onPostEdited: (postId: string) => void = () => {};
  readonly feeds = new FeedStore(() => this.world.feeds);

  constructor(
    world: World,
    private readonly print: (line: string) => void,
  ) {
    this.world = withSafeMaps(world);
  }

  /** Restores the sample community, optionally with another number of posts. Signed-in sample members stay signed in. */
  reset(postCount?: number): void {
    const { secret, sessions, feeds } = this.world;
    const fresh = createSampleWorld({ posts: postCount, feedSecret: feeds.secret });
    this.world = withSafeMaps({ ...fresh, secret, sessions });
    this.pending = new Pending();
    this.outbox = [];
  }

  /** Sends a text message or an email. There is no phone or mailbox, so it is recorded and printed. */
  send(to: string, text: string): void {
    this.outbox.push({ to, text, at: Date.now() });
    this.print(`To ${to}: ${text}`);
  }
}

/** Returns the entry, or undefined if it is missing or has expired. */
export function getUnexpired<T extends Expiring>(
  entries: Map<string, T>,
  key: string,
): T | undefined {
  const entry = entries.get(key);
  if (entry && entry.expires < Date.now()) entries.delete(key);
  return entry && entry.expires >= Date.now() ? entry : undefined;
}
