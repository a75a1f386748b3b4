import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';

const axeSource = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');
const themes = ['light', 'dark'] as const;

/** Ignores the query, so that a screen counts as one page whichever member or post it shows. */
const getPath = (url: string) => new URL(url).pathname;

/** Runs inside the page: waits until it stops changing and returns its serious accessibility violations. */
async function findViolations(rules?: string[]): Promise<string[]> {
  const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
  let lastChange = Date.now();
  const observer = new MutationObserver(() => (lastChange = Date.now()));
  observer.observe(document, { subtree: true, childList: true, attributes: true });
  const isMoving = () =>
    Date.now() - lastChange < 250 || // a busy machine renders few frames of a fade-in
    document.querySelector('[role=progressbar]:not([aria-valuenow])') ||
    document.querySelector('[aria-modal]:not([role])') || // a dialog that is opening or closing
    document
      .getAnimations()
      .some(
        (animation) =>
          animation.playState === 'running' && animation.effect?.getTiming().iterations === 1,
      );
  const start = Date.now();
  while (isMoving() && Date.now() - start < 3000) await pause(40);
  observer.disconnect();

  interface Violation {
    id: string;
    impact?: string;
    nodes: { html: string; any: { message: string }[] }[];
  }
  const axe = (
    globalThis as unknown as { axe: { run(options: object): Promise<{ violations: Violation[] }> } }
  ).axe;
  const { violations } = await axe.run({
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

/** Returns the accessibility violations of the current page in both themes. */
async function checkPage(page: Page): Promise<string[]> {
  const violations: string[] = [];
  await page.evaluate(axeSource);
  for (const colorScheme of themes) {
    await page.emulateMedia({ colorScheme, reducedMotion: 'reduce' });
    // Only colours differ between the themes.
    const rules = colorScheme === 'dark' ? ['color-contrast'] : undefined;
    const newViolations = await page.evaluate(findViolations, rules);
    violations.push(
      ...newViolations.map((violation) => `${getPath(page.url())} (${colorScheme}) ${violation}`),
    );
  }
  return violations;
}

/**
 * Checks the accessibility of the current page and of the visited URLs. Each page is checked once per test run, by the first
 * journey that visits it: a folder per page in `checkedDir` marks it. Playwright empties that directory before each run.
 */
export async function findAccessibilityIssues(
  page: Page,
  urls: Iterable<string>,
  checkedDir: string,
): Promise<string[]> {
  const violations: string[] = [];
  const check = async (name: string, url?: string) => {
    const marker = join(checkedDir, encodeURIComponent(name));
    try {
      mkdirSync(marker);
    } catch {
      return; // already checked by another journey
    }
    let hasPassed = false;
    try {
      if (url) await page.goto(url);
      if (url && getPath(page.url()) !== getPath(url)) return; // redirected, because the current member can't open it
      const newViolations = await checkPage(page);
      violations.push(...newViolations);
      hasPassed = newViolations.length === 0;
    } catch (failure) {
      // The page navigated during the check. Another journey will check it.
      if (!/context was destroyed|has been closed|interrupted/.test(String(failure))) throw failure;
    } finally {
      if (!hasPassed) rmSync(marker, { recursive: true });
    }
  };
  mkdirSync(checkedDir, { recursive: true });
  if (page.isClosed() || !page.url().startsWith('http')) return violations;
  const dialogs = await page.locator('[aria-modal=true]').filter({ visible: true }).count();
  await check(`${getPath(page.url())}${dialogs ? ' dialog' : ''}`);
  const currentPath = dialogs ? '' : getPath(page.url());
  for (const url of urls) if (getPath(url) !== currentPath) await check(getPath(url), url);
  return violations;
}
