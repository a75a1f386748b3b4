import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';

const axe = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');
const themes = ['light', 'dark'] as const;

/** The page's place, whoever or whatever it shows. */
const placeOf = (address: string) => new URL(address).pathname;

/** Runs inside the page: waits until it stands still, and says what is in somebody's way. */
async function findBarriers(rules?: string[]): Promise<string[]> {
  const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
  let changed = Date.now();
  const observer = new MutationObserver(() => (changed = Date.now()));
  observer.observe(document, { subtree: true, childList: true, attributes: true });
  const isMoving = () =>
    Date.now() - changed < 250 || // a busy machine draws few frames of what fades in
    document.querySelector('[role=progressbar]:not([aria-valuenow])') ||
    document.querySelector('[aria-modal]:not([role])') || // a dialog that comes or goes
    document
      .getAnimations()
      .some((one) => one.playState === 'running' && one.effect?.getTiming().iterations === 1);
  const start = Date.now();
  while (isMoving() && Date.now() - start < 3000) await pause(40);
  observer.disconnect();

  interface Finding {
    id: string;
    impact?: string;
    nodes: { html: string; any: { message: string }[] }[];
  }
  const kit = (
    globalThis as unknown as { axe: { run(options: object): Promise<{ violations: Finding[] }> } }
  ).axe;
  const { violations } = await kit.run({
    resultTypes: ['violations'],
    iframes: false,
    preload: false,
    ...(rules && { runOnly: rules }),
  });
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes
        .slice(0, 5)
        .map(({ html, any }) => `${id}: ${any[0]?.message ?? ''} ${html.slice(0, 240)}`),
    );
}

/** What keeps somebody who sees little, or hears the page read aloud, from using it, in both themes. */
async function barriersOn(page: Page): Promise<string[]> {
  const found: string[] = [];
  await page.evaluate(axe);
  for (const colorScheme of themes) {
    await page.emulateMedia({ colorScheme, reducedMotion: 'reduce' });
    // Only colours differ between the themes.
    const rules = colorScheme === 'dark' ? ['color-contrast'] : undefined;
    const barriers = await page.evaluate(findBarriers, rules);
    found.push(...barriers.map((barrier) => `${placeOf(page.url())} (${colorScheme}) ${barrier}`));
  }
  return found;
}

/**
 * Looks at the page where a journey ended, and at the others that it came through. Each is looked at once in a run,
 * whichever journey comes first: `notes` is a folder that every run starts without.
 */
export async function barriersAlong(
  page: Page,
  addresses: Iterable<string>,
  notes: string,
): Promise<string[]> {
  const found: string[] = [];
  const look = async (name: string, open?: string) => {
    const note = join(notes, encodeURIComponent(name));
    try {
      mkdirSync(note);
    } catch {
      return; // another journey was here
    }
    let isDone = false;
    try {
      if (open) await page.goto(open);
      if (open && placeOf(page.url()) !== placeOf(open)) return; // not open to whoever is signed in now
      const barriers = await barriersOn(page);
      found.push(...barriers);
      isDone = barriers.length === 0;
    } catch (failure) {
      // A page that goes elsewhere meanwhile is looked at by another journey.
      if (!/context was destroyed|has been closed|interrupted/.test(String(failure))) throw failure;
    } finally {
      if (!isDone) rmSync(note, { recursive: true });
    }
  };
  mkdirSync(notes, { recursive: true });
  if (page.isClosed() || !page.url().startsWith('http')) return found;
  const dialogs = await page.locator('[aria-modal=true]').filter({ visible: true }).count();
  await look(`${placeOf(page.url())}${dialogs ? ' dialog' : ''}`);
  const last = dialogs ? '' : placeOf(page.url());
  for (const address of addresses)
    if (placeOf(address) !== last) await look(placeOf(address), address);
  return found;
}
