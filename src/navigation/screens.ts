import { pagesOf } from './later';

// Home doesn't wait for the code of these: each file of pages loads when one of its screens is first opened.
const groups = {
  account: pagesOf(async () => {
    // Whoever signs up is asked these next.
    setTimeout(() => void groups.questions.fetch().catch(() => {}), 1000);
    return import('./pages/account');
  }),
  chat: pagesOf(() => import('./pages/chat')),
  community: pagesOf(() => import('./pages/community')),
  discover: pagesOf(() => import('./pages/discover')),
  own: pagesOf(() => import('./pages/own')),
  profile: pagesOf(() => import('./pages/profile')),
  questions: pagesOf(() => import('./pages/questions')),
  search: pagesOf(() => import('./pages/search')),
};

export const account = groups.account.pages;
export const chat = groups.chat.pages;
export const community = groups.community.pages;
export const discover = groups.discover.pages;
export const own = groups.own.pages;
export const profile = groups.profile.pages;
export const questions = groups.questions.pages;
export const search = groups.search.pages;

/** What home leads to is there by the time it is opened, the nearest first. */
export async function fetchAhead(): Promise<void> {
  const { community, chat, discover, search, own, profile } = groups;
  for (const { fetch } of [community, chat, discover, search, own, profile]) {
    await fetch().catch(() => {}); // it is asked for again when it is opened
  }
}
