import { createHash, randomBytes } from 'node:crypto';
import { seedConversations, getSeedChannelUrl } from '../chat/seedConversations';
import { updateFeedUser } from '../core/profile/feedUser';
import { emptyFeeds, FeedStore, seedFeeds, seedPostId } from '../feeds';
import { seed } from '../seed';
import { birthDateOf, diagnosisOf } from '../seed/spans';
import type { SeedMember } from '../seed/types';
import { hashPassword } from './passwords';
import type { Member, Settings, World } from './types';

const minute = 60_000;
const day = 24 * 60 * minute;

/** Shared by all sample members, so that developers can sign in as any of them. */
const samplePassword = 'Demo#12345';
let samplePasswordHash: string | undefined;

export const defaultSettings: Settings = {
  dailyMatch: true,
  enableSubscriptionLetter: true,
  openToCommunity: true,
  showLocation: false,
  pushEnabledForGroupsMarketing: true,
  emailEnabledForGroupsMarketing: true,
  pushEnabledForNewsAndTips: true,
  pushEnabledForSocial: true,
  pushEnabledForUserInitiatedActions: true,
};

/** The only sample member who needs a text-message code to sign in. */
export const samplePhone = {
  emailAddress: 'ann@example.com',
  phone: { countryDialingCode: '1', phoneNumber: '2125550142' },
  code: '123456',
};

function memberFromSeed(seedMember: SeedMember, passwordHash: string, now: Date): Member {
  const { town, state = '', countryCode, zipCode } = seedMember.place;
  const { menopausal, pregnant, ...pathology } = seedMember.health ?? {};
  const diagnosis = diagnosisOf(seedMember, now);
  const emailAddress = seedMember.email ?? `${seedMember.key}@example.com`;
  const needsCode = emailAddress === samplePhone.emailAddress;
  return {
    id: seedMember.key,
    emailAddress,
    passwordHash,
    phone: needsCode ? samplePhone.phone : undefined,
    proxyLogin: !needsCode,
    role: seedMember.role,
    created: now.getTime() - seedMember.joinedDaysAgo * day,
    lastSeen: now.getTime() - day,
    alwaysOnline: seedMember.online ?? false,
    renamed: [],
    profile: {
      username: seedMember.username,
      firstName: seedMember.firstName,
      lastName: seedMember.lastName,
      birthDate: birthDateOf(seedMember, now),
      place: { town, state, countryCode, zipCode },
      yearDiagnosed: diagnosis?.year,
      monthDiagnosed: diagnosis?.month,
      aboutMe: seedMember.aboutMe,
      photos: seedMember.photos.map((file) => `/files/${file}`),
      answers: seedMember.answers,
      customIcebreaker: seedMember.customIcebreaker,
      womensHealth: {
        menopausal,
        pregnant,
        pathology: { answered: seedMember.health !== undefined, ...pathology },
      },
    },
    settings: { ...defaultSettings, showLocation: true },
    blockedIds: [],
    hiddenIds: [],
    reportedPostIds: [],
    supportedPostIds: [],
    groupVisits: Object.fromEntries(seed.groups.map(({ key }) => [key, now.getTime() - day])),
    devices: {},
    passkeys: [],
  };
}

interface SeedOptions {
  /** Total number of posts in all groups. */
  posts?: number;
  /** Secret that signs the feed tokens. A reset passes the old one, so that signed-in members' tokens stay valid. */
  feedSecret?: string;
}

/** Hash of the sample data. Shows whether a saved community was created from the same data. */
export const seedHash = createHash('sha256').update(JSON.stringify(seed)).digest('base64url');

/** Live chats are held from Monday to Thursday, as the home page states. */
const isLiveChatDay = (date: Date) => date.getDay() >= 1 && date.getDay() <= 4;

/**
 * Returns when a live chat starts. `startsIn` is in minutes from now, but days without live chats don't count: on a
 * Thursday, a chat in 24 hours starts on Monday. If `startsIn` is negative, the start is on the latest day with live chats.
 */
export function getLiveChatStart(startsIn: number, now: Date): Date {
  const start = new Date(now.getTime() + (startsIn % (24 * 60)) * minute);
  const step = startsIn < 0 ? -1 : 1;
  let days = Math.trunc(startsIn / (24 * 60));
  while (!isLiveChatDay(start) || days > 0) {
    if (isLiveChatDay(start)) days--;
    start.setDate(start.getDate() + step);
  }
  return start;
}

/** Creates the sample community, with dates relative to now. */
export function createSampleWorld({ posts, feedSecret }: SeedOptions = {}): World {
  const now = new Date();
  const passwordHash = (samplePasswordHash ??= hashPassword(samplePassword));
  const members = seed.members.map((member) => memberFromSeed(member, passwordHash, now));
  const feeds = emptyFeeds(feedSecret);
  const store = new FeedStore(() => feeds);
  for (const member of members) updateFeedUser(store, member);
  const liveChats = seed.liveChats.map((chat) => ({
    ...chat,
    starts: getLiveChatStart(chat.startsIn, now).getTime(),
  }));
  // If `getLiveChatStart` has moved a live chat to another day, the post under which it is held moves with it.
  const datedPosts = seed.posts.map((seedPost) => {
    const chat = liveChats.find(({ post }) => post === seedPost.key);
    if (!chat) return seedPost;
    return {
      ...seedPost,
      ago: seedPost.ago + chat.startsIn + (now.getTime() - chat.starts) / minute,
    };
  });
  seedFeeds(store, { ...seed, posts: datedPosts }, { posts });
  return {
    seed: seedHash,
    secret: randomBytes(32).toString('base64url'),
    members: Object.fromEntries(members.map((member) => [member.id, member])),
    groups: seed.groups.map(({ key, ...group }) => ({
      ...group,
      id: key,
      picture: `/files/${group.picture}`,
    })),
    sessions: {},
    closedAccounts: {},
    matchRequests: seed.conversations.map(({ state, between: [from, to], messages }) => ({
      from,
      to,
      status: state === 'matched' ? 'accepted' : 'pending',
      channelUrl: getSeedChannelUrl([from, to]),
      sent: now.getTime() - Math.max(0, ...messages.map(({ ago }) => ago)) * minute,
    })),
    dailyMatches: seed.matches.map((match) => ({
      memberId: match.member,
      matchId: match.with,
      matched: now.getTime() - match.daysAgo * day,
    })),
    conversations: seedConversations(seed.conversations, now.getTime()),
    mentions: [],
    reports: [],
    liveChats: liveChats.map(
      ({ title, description, host, group, starts, cancelled = false, post }) => ({
        title,
        description,
        hostId: host,
        groupId: group,
        starts,
        cancelled,
        threadId: post && seedPostId(post),
      }),
    ),
    files: {},
    feeds,
  };
}

let cachedSample: { at: number; world: World } | undefined;

/** Returns a copy of a recently created sample community. Speeds up tests: copying takes a third of the time. */
export function copySampleWorld(): World {
  if (!cachedSample || cachedSample.at < Date.now() - minute)
    cachedSample = { at: Date.now(), world: createSampleWorld() };
  return structuredClone(cachedSample.world);
}
