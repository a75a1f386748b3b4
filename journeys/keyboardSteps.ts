import { expect, type Locator, type Page } from '@playwright/test';

/** Runs inside the page. Returns why the member can't see which element has the focus, or "" if they can. */
function findFocusProblem(): string {
  const focused = document.activeElement;
  if (!focused || focused === document.body || focused.tagName === 'IFRAME') return '';
  const { top, bottom, left, right } = focused.getBoundingClientRect();
  const { outlineStyle, outlineWidth } = getComputedStyle(focused);
  const isInView = bottom > 0 && right > 0 && top < innerHeight && left < innerWidth;
  // Text fields show the focus with their cursor.
  const isMarked =
    focused.matches('input:not([type=checkbox]), textarea') ||
    (outlineStyle !== 'none' && parseFloat(outlineWidth) > 0);
  if (isInView && isMarked) return '';
  return `${isInView ? 'no ring' : 'out of view'}: ${focused.outerHTML.slice(0, 300)}`;
}

/** Presses Tab, or another key, until the target has the focus. The focused element must be visible at every step. */
export async function tabTo(page: Page, target: Locator, moveKey = 'Tab'): Promise<void> {
  await target.waitFor();
  for (let stops = 0; stops < 100; stops++) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await page.keyboard.press(moveKey);
    if (await page.evaluate(findFocusProblem))
      // it may still be scrolling into view
      await expect.poll(() => page.evaluate(findFocusProblem)).toBe('');
  }
  throw new Error(`The focus never reached ${target.toString()}`);
}

export async function focusAndPress(
  page: Page,
  target: Locator,
  key = 'Enter',
  moveKey = 'Tab',
): Promise<void> {
  await tabTo(page, target, moveKey);
  await page.keyboard.press(key);
}
