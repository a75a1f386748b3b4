/** In points. Every keyboard is higher; smaller differences are rounding errors in Safari. */
const MIN_KEYBOARD_HEIGHT = 40;

const { body, documentElement } = document;
const viewport = window.visualViewport;

/**
 * Safari's keyboard covers the page instead of resizing it. This fits the page into the visible part. Overlays follow it,
 * because a transform on the body makes fixed elements relative to the body.
 */
function fitToVisiblePart(): void {
  if (!viewport) return;
  const height = viewport.height * viewport.scale; // pinch-zooming doesn't count as covered
  const hasKeyboard = documentElement.clientHeight - height > MIN_KEYBOARD_HEIGHT;
  const hadKeyboard = body.style.height !== '';
  const top = viewport.scale > 1 ? 0 : viewport.pageTop;
  body.style.height = hasKeyboard ? `${height}px` : '';
  body.style.transform = hasKeyboard ? `translateY(${top}px)` : '';
  if (!hasKeyboard || hadKeyboard) return;
  document.activeElement?.scrollIntoView({ block: 'nearest' });
  window.scrollTo(0, 0); // Safari has scrolled the whole page up to reveal the field
}

viewport?.addEventListener('resize', fitToVisiblePart);
viewport?.addEventListener('scroll', fitToVisiblePart);

export {};
