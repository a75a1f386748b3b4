import { articles, categories } from './articles';
import { conversations, matches } from './conversations';
import { groups } from './groups';
import { liveChats } from './liveChats';
import { members } from './members';
import { options } from './options';
import { podcasts } from './podcasts';
import { posts } from './posts';
import type { Seed } from './types';

/** The sample community. Its times are relative, so that it is as lively on every first start. */
export const seed: Seed = {
  options,
  sponsor: { learnMoreCopy: '', learnMoreUrl: '', sponsoredByCopy: '' },
  members,
  groups,
  posts,
  categories,
  articles,
  podcasts,
  conversations,
  matches,
  liveChats,
};
