import { bareFeeds, FeedStore } from './feeds';
import { PushPages } from './push/pages';
import { bare } from './world/bare';
import { worldFromSeed } from './world/fromSeed';
import type { Passkey, World } from './world/types';

interface SentMessage {
  to: string;
  text: string;
  at: number;
}

interface Expiring {
  expires: number;
}

/** Waits for an answer within minutes, so it isn't saved. */
class Pending {
  /** Text-message codes by phone number. */
  readonly codes = new Map<string, Expiring & { code: string; tries: number }>();
  /** Phone numbers whose code was right, until a new account takes them. */
  readonly verifiedPhones = new Map<string, Expiring>();
  /** The same for passkeys, by e-mail address. */
  readonly newPasskeys = new Map<string, Expiring & { passkey: Passkey }>();
  /** Challenges for passkeys, by the id or the address they come back with. */
  readonly challenges = new Map<string, Expiring & { challenge: string }>();
  /** Whose password was right on the web, where no token says so, by e-mail address. */
  readonly halfway = new Map<string, Expiring>();
  /** Where photos may be sent to, by the path after "/files/". */
  readonly uploads = new Map<string, Expiring>();
  /** Who may choose a new password, by the token in the e-mail. */
  readonly resets = new Map<string, Expiring & { memberId: string }>();
}

function withBareMaps(world: World): World {
  const { members, sessions, closedAccounts, files, feeds } = world;
  for (const map of [members, sessions, closedAccounts, files]) bare(map);
  bareFeeds(feeds);
  return world;
}

/** What the services share. */
export class Sandbox {
  /** Replaced by a reset: read it anew for each request. */
  world: World;
  pending = new Pending();
  /** Text messages and e-mails, oldest first. */
  outbox: SentMessage[] = [];
  readonly pages = new PushPages();
  /** Set by who tells the web front end. */
  tellOfEdit: (postId: string) => void = () => {};
  readonly feeds = new FeedStore(() => this.world.feeds);

  constructor(
    world: World,
    private readonly print: (line: string) => void,
  ) {
    this.world = withBareMaps(world);
  }

  /** Back to the sample community. Who is signed in stays so, and finds it as new. */
  reset(posts?: number): void {
    const { secret, sessions, feeds } = this.world;
    const fresh = worldFromSeed({ posts, feedSecret: feeds.secret });
    this.world = withBareMaps({ ...fresh, secret, sessions });
    this.pending = new Pending();
    this.outbox = [];
  }

  /** A text message or an e-mail. No phone or mailbox is there to receive it, so it is shown where the sandbox runs. */
  send(to: string, text: string): void {
    this.outbox.push({ to, text, at: Date.now() });
    this.print(`To ${to}: ${text}`);
  }
}

/** What is kept under the key, unless its time is over. */
export function stillOpen<T extends Expiring>(kept: Map<string, T>, key: string): T | undefined {
  const value = kept.get(key);
  if (value && value.expires < Date.now()) kept.delete(key);
  return value && value.expires >= Date.now() ? value : undefined;
}
