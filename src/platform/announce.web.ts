/** By then screen readers have taken up the text. */
const LIFETIME_MS = 5000;

/** Outside the app's root: what a page or dialog covers is inert, and inert live regions are silent. */
const region = document.createElement('div');
region.setAttribute('aria-live', 'polite');
Object.assign(region.style, {
  position: 'absolute',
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

/** Removes announcements that belong to a page that was left. */
export function clearAnnouncements(): void {
  region.replaceChildren();
}
