import type { WomensHealth } from 'quorvane-mendra-core';
import type { FeedsState } from '../feeds';
import type { OptionListName, SeedRole } from '../seed/types';

/**
 * Everything the services know and change, as one object that is saved as JSON. What nobody changes (option lists,
 * articles, podcasts) is read from the seed. Times are epoch milliseconds; addresses of stored files are kept without
 * a host ("/files/..."), and answers put the host in front of them.
 */
export interface World {
  /** The mark of the sample community that it began with. */
  seed?: string;
  /** Signs the chat tokens. */
  secret: string;
  /** By id. The id also names the member in feeds and chat. */
  members: Record<string, Member>;
  /** In the order in which they are listed. */
  groups: Group[];
  /** By the hash of their access token. */
  sessions: Record<string, Session>;
  /** Password hashes of members who left, by e-mail address. */
  closedAccounts: Record<string, string>;
  matchRequests: MatchRequest[];
  dailyMatches: DailyMatch[];
  conversations: Conversation[];
  mentions: Mention[];
  reports: Report[];
  liveChats: LiveChat[];
  /** Uploaded files by the path after "/files/". */
  files: Record<string, StoredFile>;
  feeds: FeedsState;
}

export interface Member {
  id: string;
  emailAddress: string;
  passwordHash: string;
  phone?: Phone;
  /** Signs in without a second factor. */
  proxyLogin: boolean;
  role: SeedRole;
  created: number;
  lastSeen: number;
  /** Sample members who are always there. */
  alwaysOnline: boolean;
  /** When the username was changed lately. */
  renamed: number[];
  profile: Profile;
  settings: Settings;
  blockedIds: string[];
  hiddenIds: string[];
  reportedPostIds: string[];
  supportedPostIds: string[];
  /** When the member last looked at each group, by the group's id. */
  groupVisits: Record<string, number>;
  devices: Record<string, Device>;
  passkeys: Passkey[];
}

export interface Phone {
  countryDialingCode: string;
  phoneNumber: string;
}

/** The answers that are codes of the option lists. A question with one answer holds a list of one. */
export type Answers = Partial<Record<OptionListName, string[]>>;

export interface Profile {
  username: string;
  firstName?: string;
  lastName?: string;
  /** "YYYY-MM-DD" */
  birthDate?: string;
  place: Place;
  /** Null: not diagnosed yet. */
  yearDiagnosed?: number | null;
  monthDiagnosed?: number;
  aboutMe?: string;
  severity?: number;
  photos: string[];
  answers: Answers;
  customIcebreaker?: string;
  customTrigger?: string;
  womensHealth: WomensHealth;
}

export interface Place {
  town: string;
  state: string;
  countryCode: string;
  zipCode: string;
}

/** By the names under which the app changes them. */
export interface Settings {
  dailyMatch: boolean;
  enableSubscriptionLetter: boolean;
  openToCommunity: boolean;
  showLocation: boolean;
  pushEnabledForGroupsMarketing: boolean;
  emailEnabledForGroupsMarketing: boolean;
  pushEnabledForNewsAndTips: boolean;
  pushEnabledForSocial: boolean;
  pushEnabledForUserInitiatedActions: boolean;
}

export interface Device {
  os: string;
  pushToken: string | null;
}

export interface Passkey {
  credentialId: string;
  /** base64url */
  publicKey: string;
  counter: number;
  osName: string;
  created: number;
}

export interface Session {
  memberId: string;
  expires: number;
  /** The password was right, the second factor is still to come: good for nothing else until then. */
  halfway?: boolean;
}

export interface Group {
  id: string;
  title: string;
  subtitle: string;
  picture: string;
  state: 'ACTIVE' | 'READ_ONLY' | 'ARCHIVED';
}

interface MatchRequest {
  from: string;
  to: string;
  status: 'pending' | 'accepted' | 'declined';
  channelUrl: string;
  sent: number;
}

interface DailyMatch {
  memberId: string;
  matchId: string;
  matched: number;
}

export interface Conversation {
  url: string;
  name: string;
  /** JSON text that names who asked for a match, or "". */
  data: string;
  created: number;
  /** By member id. Who has left isn't here any more. */
  readers: Record<string, Reader>;
  /** Oldest first. */
  messages: Message[];
}

/** What one of the two has done with a conversation. Messages are named by their id; 0 is before the first. */
export interface Reader {
  lastRead: number;
  /** This message and all before it are gone for the member. */
  cleared: number;
  pushesAreOn: boolean;
}

export interface Message {
  /** Unique in all conversations, and higher for a later one. */
  id: number;
  /** What the writer's app calls it. */
  clientId?: string;
  by: string;
  text: string;
  /** The address of a photo. */
  photo?: string;
  customType: string;
  sent: number;
  /** The other had blocked the writer: it never reaches them. */
  isWithheld?: boolean;
}

export interface Mention {
  messageId: string;
  mentioner: string;
  mentionee: string;
  groupName: string;
  status: 'unread' | 'read';
  mentioned: number;
}

export interface Report {
  by: string;
  about: string;
  kind: 'report' | 'support';
  postId?: string;
  reasonCode?: string;
  text?: string;
  sent: number;
}

export interface LiveChat {
  title: string;
  description: string;
  hostId: string;
  groupId: string;
  starts: number;
  cancelled: boolean;
  /** The post in whose comments it is held. Its host writes one when it begins, unless there is one already. */
  threadId?: string;
}

interface StoredFile {
  type: string;
  /** base64 */
  data: string;
}
