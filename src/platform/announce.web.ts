/** Texts are removed after this time. By then, screen readers have picked them up. */
const LIFETIME_MS = 5000;
/** By then, a page that has opened has its title, and has focused its text field if it does so. */
const PAGE_DELAY_MS = 700;

/**
 * The live region that screen readers listen to. It's outside of the app's root, because covered pages are inert, and inert
 * live regions are silent.
 */
const region = document.createElement('div');
region.setAttribute('aria-live', 'polite');
Object.assign(region.style, {
  position: 'absolute',
  top: 0, // below the app, it would make the document higher than the window
  width: '1px',
  height: '1px',
  overflow: 'hidden',
  clipPath: 'inset(50%)',
});
document.body.append(region);

/** Has screen readers read a text that isn't focused, once they have finished what they are reading. */
export function announce(text: string): void {
  const line = document.createElement('p');
  line.textContent = text;
  region.append(line);
  setTimeout(() => line.remove(), LIFETIME_MS);
}

let pageTimer: ReturnType<typeof setTimeout> | undefined;

/** Has screen readers read the title of the page that has opened. If it has taken the focus, they read the focused element instead. */
export function announcePage(): void {
  clearTimeout(pageTimer);
  pageTimer = setTimeout(() => {
    if (document.activeElement?.matches(':not(body, [inert] *)')) return;
    announce(document.title);
  }, PAGE_DELAY_MS);
}

/** Removes announcements that belong to a page that was left. */
export function clearAnnouncements(): void {
  region.replaceChildren();
}
