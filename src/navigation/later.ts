import { lazy, type ComponentType } from 'react';

/** So long after a failure the code is asked for again. */
const PAUSE = 2000;

async function untilItArrives<Pages>(load: () => Promise<Pages>): Promise<Pages> {
  try {
    return await load();
  } catch {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    return untilItArrives(load);
  }
}

/**
 * A screen whose code is loaded when it is first opened, together with that of its neighbours. Without a connection it
 * opens as soon as there is one.
 */
export function later<Pages, Name extends keyof Pages>(
  load: () => Promise<Pages>,
  name: Name,
): Pages[Name] {
  const screen = lazy(async () => ({
    default: (await untilItArrives(load))[name] as ComponentType,
  }));
  return screen as Pages[Name]; // it takes whatever the screen itself takes
}
