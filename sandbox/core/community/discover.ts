/*
 * Serves the list of article categories, followed by podcasts, from sections that are built once
 * when the module loads.
 */
import { seed } from '../../seed';
import type { Call, Endpoints } from '../../service/endpoints';

/**
 * `find` takes the first article of a category, so `newest` relies on the order in the seed.
 * Without an article it is undefined, and the description and picture URL become empty.
 */
const sections = [
  ...seed.categories.map((category) => ({
    ...category,
    newest: seed.articles.find((article) => article.category === category.code),
  })),
  { code: 'podcasts', text: 'Podcasts', newest: seed.podcasts[0] },
];

export const discoverEndpoints: Endpoints<Call> = {
  '/shared/getArticleCategoriesForApp': () =>
    sections.map(({ code, text, newest }, index) => ({
      articleCategory: {
        _id: code,
        code,
        text,
        description: newest?.title ?? '',
        displayOrder: (index + 1) * 10,
        marqueeCircularImage: { url: newest ? `/files/${newest.picture}` : '' },
      },
      articleListUrl: `/site/discover/${code}`,
    })),
};
