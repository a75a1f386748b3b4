import { currentSession } from '@/lib/session';
import { createLazyPages } from './createLazyPages';

// Code splitting: each module in `pages` loads when one of its screens is first opened.
const chunks = {
  account: createLazyPages(async () => {
    // Preload the questions, which are the next steps of a sign-up.
    setTimeout(() => void chunks.questions.fetchCode().catch(() => {}), 1000);
    return import('./pages/account');
  }),
  chat: createLazyPages(() => import('./pages/chat')),
  community: createLazyPages(() => import('./pages/community')),
  discover: createLazyPages(() => import('./pages/discover')),
  settings: createLazyPages(() => import('./pages/settings')),
  profile: createLazyPages(() => import('./pages/profile')),
  questions: createLazyPages(() => import('./pages/questions')),
  search: createLazyPages(() => import('./pages/search')),
};

export const account = chunks.account.pages;
export const chat = chunks.chat.pages;
export const community = chunks.community.pages;
export const discover = chunks.discover.pages;
export const settings = chunks.settings.pages;
export const profile = chunks.profile.pages;
export const questions = chunks.questions.pages;
export const search = chunks.search.pages;

/** Loads all screens that can be opened from home, the most likely first. */
export async function preloadScreens(): Promise<void> {
  const { community, chat, discover, search, settings, profile } = chunks;
  for (const { fetchCode } of [community, chat, discover, search, settings, profile]) {
    await fetchCode().catch(() => {}); // retried when one of its screens is opened
  }
}

/**
 * Deletes posts that were published although their draft was discarded. Runs some time after the start, because home doesn't need
 * the code for it. Rejects if the code can't be loaded.
 */
export async function resumeDeletingUnwantedPosts(): Promise<void> {
  const session = currentSession();
  const { resumeDeletingUnwantedPosts: resume } = await chunks.community.fetchCode();
  if (session === currentSession()) await resume();
}
