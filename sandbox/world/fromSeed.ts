import { createHash, randomBytes } from 'node:crypto';
import { seedConversations, seedUrl } from '../chat/seedConversations';
import { tellFeeds } from '../core/profile/feedUser';
import { emptyFeeds, FeedStore, seedFeeds, seedPostId } from '../feeds';
import { seed } from '../seed';
import { birthDateOf, diagnosisOf } from '../seed/spans';
import type { SeedMember } from '../seed/types';
import { hashPassword } from './passwords';
import type { Member, Settings, World } from './types';

const minute = 60_000;
const day = 24 * 60 * minute;

/** All sample members have it, so that one can look at the community with anybody's eyes. */
const samplePassword = 'Demo#12345';
let sampleHash: string | undefined;

export const settingsOfNewMember: Settings = {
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

/** The one who is asked for a text-message code. */
export const samplePhone = {
  emailAddress: 'ann@example.com',
  phone: { countryDialingCode: '1', phoneNumber: '2125550142' },
  code: '123456',
};

function memberFromSeed(from: SeedMember, passwordHash: string, now: Date): Member {
  const { town, state = '', countryCode, zipCode } = from.place;
  const { menopausal, pregnant, ...pathology } = from.health ?? {};
  const diagnosis = diagnosisOf(from, now);
  const emailAddress = from.email ?? `${from.key}@example.com`;
  const asksForCode = emailAddress === samplePhone.emailAddress;
  return {
    id: from.key,
    emailAddress,
    passwordHash,
    phone: asksForCode ? samplePhone.phone : undefined,
    proxyLogin: !asksForCode,
    role: from.role,
    created: now.getTime() - from.joinedDaysAgo * day,
    lastSeen: now.getTime() - day,
    alwaysOnline: from.online ?? false,
    renamed: [],
    profile: {
      username: from.username,
      firstName: from.firstName,
      lastName: from.lastName,
      birthDate: birthDateOf(from, now),
      place: { town, state, countryCode, zipCode },
      yearDiagnosed: diagnosis?.year,
      monthDiagnosed: diagnosis?.month,
      aboutMe: from.aboutMe,
      photos: from.photos.map((file) => `/files/${file}`),
      answers: from.answers,
      customIcebreaker: from.customIcebreaker,
      womensHealth: {
        menopausal,
        pregnant,
        pathology: { answered: from.health !== undefined, ...pathology },
      },
    },
    settings: { ...settingsOfNewMember, showLocation: true },
    blockedIds: [],
    hiddenIds: [],
    reportedPostIds: [],
    supportedPostIds: [],
    groupVisits: Object.fromEntries(seed.groups.map(({ key }) => [key, now.getTime() - day])),
    devices: {},
    passkeys: [],
  };
}

interface Beginning {
  /** How many posts the groups hold together. */
  posts?: number;
  /** Keeps the feed tokens good that members have. */
  feedSecret?: string;
}

/** Tells this sample community from those before it. */
export const seedMark = createHash('sha256').update(JSON.stringify(seed)).digest('base64url');

/** Live chats are held from Monday to Thursday, as the home page says. */
const hasChat = (date: Date) => date.getDay() >= 1 && date.getDay() <= 4;

/** Those to come are so many days of chats away. One that should be running was on the last of them. */
export function chatStart(startsIn: number, now: Date): Date {
  const start = new Date(now.getTime() + (startsIn % (24 * 60)) * minute);
  const step = startsIn < 0 ? -1 : 1;
  let days = Math.trunc(startsIn / (24 * 60));
  while (!hasChat(start) || days > 0) {
    if (hasChat(start)) days--;
    start.setDate(start.getDate() + step);
  }
  return start;
}

/** The sample community as it is at this moment. */
export function worldFromSeed({ posts, feedSecret }: Beginning = {}): World {
  const now = new Date();
  const hash = (sampleHash ??= hashPassword(samplePassword));
  const members = seed.members.map((member) => memberFromSeed(member, hash, now));
  const feeds = emptyFeeds(feedSecret);
  const store = new FeedStore(() => feeds);
  for (const member of members) tellFeeds(store, member);
  const liveChats = seed.liveChats.map((chat) => ({
    ...chat,
    starts: chatStart(chat.startsIn, now).getTime(),
  }));
  // A post that a chat is held under is as old as the chat.
  const dated = seed.posts.map((one) => {
    const chat = liveChats.find(({ post }) => post === one.key);
    if (!chat) return one;
    return { ...one, ago: one.ago + chat.startsIn + (now.getTime() - chat.starts) / minute };
  });
  seedFeeds(store, { ...seed, posts: dated }, { posts });
  return {
    seed: seedMark,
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
      channelUrl: seedUrl([from, to]),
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

let kept: { at: number; world: World } | undefined;

/** The same for tests, which start many sandboxes one after another: copying takes a third of the time. */
export function copyOfSeed(): World {
  if (!kept || kept.at < Date.now() - minute) kept = { at: Date.now(), world: worldFromSeed() };
  return structuredClone(kept.world);
}
