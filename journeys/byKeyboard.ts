import { expect, type Locator, type Page } from '@playwright/test';

/** Why nobody could tell where the focus is, or nothing. Runs inside the page. */
function whatHidesFocus(): string {
  const focused = document.activeElement;
  if (!focused || focused === document.body || focused.tagName === 'IFRAME') return '';
  const { top, bottom, left, right } = focused.getBoundingClientRect();
  const { outlineStyle, outlineWidth } = getComputedStyle(focused);
  const isInView = bottom > 0 && right > 0 && top < innerHeight && left < innerWidth;
  // Fields show it by their cursor.
  const isMarked =
    focused.matches('input:not([type=checkbox]), textarea') ||
    (outlineStyle !== 'none' && parseFloat(outlineWidth) > 0);
  if (isInView && isMarked) return '';
  return `${isInView ? 'no ring' : 'out of view'}: ${focused.outerHTML.slice(0, 300)}`;
}

/** Goes on by the Tab key, or another, as far as that, with the focus in sight all the way. */
export async function tabTo(page: Page, target: Locator, way = 'Tab'): Promise<void> {
  await target.waitFor();
  for (let stops = 0; stops < 100; stops++) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await page.keyboard.press(way);
    if (await page.evaluate(whatHidesFocus))
      // it may still be scrolling there
      await expect.poll(() => page.evaluate(whatHidesFocus)).toBe('');
  }
  throw new Error(`The focus never came to ${target.toString()}`);
}

export async function press(
  page: Page,
  target: Locator,
  key = 'Enter',
  way = 'Tab',
): Promise<void> {
  await tabTo(page, target, way);
  await page.keyboard.press(key);
}
