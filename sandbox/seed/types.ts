import type { OptionListName as ProfileListName } from 'quorvane-mendra-core';

/** How long ago or how far ahead of the sandbox's first start, in minutes: see `days` and `hours` in spans.ts. */
export type Minutes = number;

/** The option lists of the base data, under the names the core service gives them. */
export type OptionListName = ProfileListName | 'avatars';

/** Options are offered in the order of their list. */
export type SeedOption = {
  code: string;
  text: string;
  subtext?: string;
  numberOfUsers?: number;
  /** A file under sandbox/assets. */
  picture?: string;
  /** No longer on offer; whoever has chosen it keeps it. */
  isRetired?: boolean;
};

export type SeedRole =
  | 'verified_user'
  | 'unverified_user'
  | 'community_manager'
  | 'community_influencer'
  | 'expert_public'
  | 'ambassador'
  | 'vdr-community_guide'
  | 'quorvane_user';

type SeedPlace = {
  town: string;
  state?: string;
  countryCode: string;
  zipCode: string;
};

export type SeedMember = {
  key: string;
  username: string;
  firstName: string;
  lastName: string;
  /** Only the accounts one can sign in with; the others get an address made from their key. */
  email?: string;
  role: SeedRole;
  age: number;
  /** Month and day, "04-12". */
  birthday: string;
  diagnosedMonthsAgo?: number;
  place: SeedPlace;
  /** Files under sandbox/assets: members' own photos in PROFILE_PIC, drawn ones in Avatars. */
  photos: string[];
  aboutMe?: string;
  online?: boolean;
  joinedDaysAgo: number;
  /** Codes of the chosen options. */
  answers: Partial<Record<OptionListName, string[]>> & { genders: [string] };
  customIcebreaker?: string;
  health?: {
    menopausal?: 'pre' | 'post';
    pregnant?: boolean;
    er?: 'positive' | 'negative';
    pr?: 'positive' | 'negative';
    her2?: 'positive' | 'negative';
  };
};

export type SeedGroup = {
  key: string;
  title: string;
  subtitle: string;
  picture: string;
  state: 'ACTIVE' | 'READ_ONLY' | 'ARCHIVED';
};

export type SeedReactions = {
  /** Keys of the members who reacted. */
  love?: string[];
  smile?: string[];
  strong?: string[];
};

export type SeedReply = SeedReactions & {
  by: string;
  /** Minutes after the post itself. */
  after: Minutes;
  text: string;
  /** Keys of the members whose "@username" stands in the text. */
  mentions?: string[];
};

export type SeedComment = SeedReply & { replies?: SeedReply[] };

type SeedPicture = { file: string; width: number; height: number };

export type SeedPost = SeedReactions & {
  /** Unique over all groups. */
  key: string;
  group: string;
  by: string;
  ago: Minutes;
  text: string;
  mentions?: string[];
  pictures?: SeedPicture[];
  /** Slug of the article that the post shares; its preview is the article's. */
  article?: string;
  pinned?: 'regular' | 'live';
  comments?: SeedComment[];
};

export type SeedCategory = { code: string; text: string };

export type SeedArticle = {
  slug: string;
  category: string;
  title: string;
  summary: string;
  author: string;
  picture: string;
  publishedDaysAgo: number;
  /** Simple HTML: p, h2, ul, li, em, strong, blockquote. */
  body: string;
};

export type SeedPodcast = {
  key: string;
  title: string;
  /** The show notes, in HTML. */
  description: string;
  author: string;
  picture: string;
  /** Played over and over for as long as the episode lasts. */
  sound: string;
  seconds: number;
  publishedDaysAgo: number;
  /** What is wrong with the recording. */
  trouble?: 'missing' | 'stalls';
};

type SeedMessage = { by: string; ago: Minutes; text: string };

export type SeedConversation = {
  /** "pending" is a match request from the first member that the second has not answered. */
  state: 'matched' | 'pending';
  between: [string, string];
  messages: SeedMessage[];
};

/** Daily matches that were offered to a member; `daysAgo` 0 is today's. */
export type SeedMatch = { member: string; with: string; daysAgo: number };

export type SeedLiveChat = {
  title: string;
  description: string;
  host: string;
  group: string;
  /** Before now for one that is running. */
  startsIn: Minutes;
  cancelled?: boolean;
  /** Key of the post in whose comments it is held, when there is one already. */
  post?: string;
};

type SeedSponsor = { learnMoreCopy: string; learnMoreUrl: string; sponsoredByCopy: string };

export type Seed = {
  options: Record<OptionListName, SeedOption[]>;
  sponsor: SeedSponsor;
  members: SeedMember[];
  /** In the order in which they are listed. */
  groups: SeedGroup[];
  posts: SeedPost[];
  categories: SeedCategory[];
  articles: SeedArticle[];
  podcasts: SeedPodcast[];
  conversations: SeedConversation[];
  matches: SeedMatch[];
  liveChats: SeedLiveChat[];
};
