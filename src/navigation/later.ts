import { createElement, lazy, useState, type ComponentType } from 'react';
import { restartForNewRelease } from '@/platform/browser/newRelease';
import { pause } from '@/platform/pause';
import { navigationRef } from '@/services/navigation/goTo';

type Load<Pages> = () => Promise<Pages>;

/** So long after a failure the code is asked for again. */
const PAUSE = 2000;

/** The keys of the routes that show a loading page. */
export const loadingRoutes = new Set<string>();
/** A reload must not interrupt a member who has left the loading page for another one. */
const isLoadingPageInFront = () => loadingRoutes.has(navigationRef.getCurrentRoute()?.key ?? '');

const arrived = new Map<Load<unknown>, unknown>();

/** Gets the code of some screens before one of them is opened. */
async function fetchPages<Pages>(load: Load<Pages>): Promise<Pages> {
  const pages = await load();
  arrived.set(load, pages);
  return pages;
}

async function untilItArrives<Pages>(load: Load<Pages>): Promise<Pages> {
  try {
    return await fetchPages(load);
  } catch {
    await pause(PAUSE); // also long enough for unsent text to be saved before a reload
    if (isLoadingPageInFront()) await restartForNewRelease(isLoadingPageInFront);
    return untilItArrives(load);
  }
}

/**
 * A screen whose code is loaded when it is first opened, together with that of its neighbours. Without a connection it
 * opens as soon as there is one.
 */
function later<Pages, Name extends keyof Pages>(load: Load<Pages>, name: Name): Pages[Name] {
  const pageIn = (pages: unknown) => (pages as Pages)[name] as ComponentType;
  const Awaited = lazy(async () => ({ default: pageIn(await untilItArrives(load)) }));

  /** React shows an empty page for a moment even if there is nothing to wait for, so what is there is drawn at once. */
  function Screen(props: object) {
    const [Page] = useState(() => (arrived.has(load) ? pageIn(arrived.get(load)) : Awaited));
    return createElement(Page, props);
  }
  // It takes whatever the screen itself takes.
  return Object.assign(Screen, { fetchCode: () => fetchPages(load) }) as Pages[Name];
}

/**
 * The screens of a file of pages, by their names there. Its code loads when one of them is first opened, or by `fetch`
 * before that.
 */
export function pagesOf<Pages extends object>(load: Load<Pages>) {
  const known: Partial<Pages> = {};
  const pages = new Proxy(known, {
    get: (_, name) => (known[name as keyof Pages] ??= later(load, name as keyof Pages)),
  }) as Pages;
  return { pages, fetch: () => fetchPages(load) };
}
