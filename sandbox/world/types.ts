import type { WomensHealth } from 'quorvane-mendra-core';
import type { FeedsState } from '../feeds';
import type { OptionListName, SeedRole } from '../seed/types';

/**
 * All data that the services change, saved as one JSON object. Data that never changes (option lists, articles, podcasts)
 * is read from the seed. Times are epoch milliseconds. URLs of stored files have no host ("/files/..."): responses add it.
 */
export interface World {
  /** Hash of the sample data from which the world was created. */
  seed?: string;
  /** Key that signs the chat tokens. */
  secret: string;
  /** By id, which also identifies the member in feeds and chat. */
  members: Record<string, Member>;
  /** In the order in which the app lists them. */
  groups: Group[];
  /** By the hash of the access token. */
  sessions: Record<string, Session>;
  /** Password hashes of deleted accounts, by email address. */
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
  /** Whether the member signs in without a second factor. */
  proxyLogin: boolean;
  role: SeedRole;
  created: number;
  lastSeen: number;
  /** Whether a sample member always appears online. */
  alwaysOnline: boolean;
  /** Times of recent username changes. */
  renamed: number[];
  profile: Profile;
  settings: Settings;
  blockedIds: string[];
  /** Members whose posts this member has hidden. */
  hiddenIds: string[];
  reportedPostIds: string[];
  /** Posts for whose author this member has asked the team for support. */
  supportedPostIds: string[];
  /** When the member last viewed each group, by group id. */
  groupVisits: Record<string, number>;
  devices: Record<string, Device>;
  passkeys: Passkey[];
}

export interface Phone {
  countryDialingCode: string;
  phoneNumber: string;
}

/** Codes from the option lists. A single-choice answer is a list with one code. */
export type Answers = Partial<Record<OptionListName, string[]>>;

export interface Profile {
  username: string;
  firstName?: string;
  lastName?: string;
  /** "YYYY-MM-DD" */
  birthDate?: string;
  place: Place;
  /** Null means "not diagnosed yet". */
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

/** Named as in the requests that change them. */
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
  /** Whether only the password has been checked. Until the second factor follows, the session is valid for nothing else. */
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
  /** Id of the member who is the match. */
  matchId: string;
  /** When the match was made. */
  matched: number;
}

export interface Conversation {
  url: string;
  name: string;
  /** JSON string with the member who sent a match request, or "". */
  data: string;
  created: number;
  /** By member id. Members who left the conversation are removed. */
  readers: Record<string, Reader>;
  /** Oldest first. */
  messages: Message[];
}

/** State of a conversation for one of its members. */
export interface Reader {
  /** Id of the last message that the member has read, or 0. */
  lastRead: number;
  /** The member no longer sees messages up to this id. 0 if no messages are hidden. */
  cleared: number;
  pushesAreOn: boolean;
}

export interface Message {
  /** Unique across all conversations. Later messages have higher ids. */
  id: number;
  /** Id that the sender's app gave to this message. */
  clientId?: string;
  by: string;
  text: string;
  /** URL of a photo. */
  photo?: string;
  customType: string;
  sent: number;
  /** Whether the recipient had blocked the sender. Such a message is never delivered. */
  isWithheld?: boolean;
}

export interface Mention {
  messageId: string;
  mentioner: string;
  mentionee: string;
  groupName: string;
  status: 'unread' | 'read';
  /** When the member was mentioned. */
  mentioned: number;
}

export interface Report {
  by: string;
  /** Id of the reported member. */
  about: string;
  /** "support" asks the team to support the other member. */
  kind: 'report' | 'support';
  /** Id of a post, comment or chat message. */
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
  /** The post under which the chat is held. If there is none, one by the host is added when the chat starts. */
  threadId?: string;
}

interface StoredFile {
  type: string;
  /** base64 */
  data: string;
}
