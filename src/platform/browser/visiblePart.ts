/** In points. No keyboard is lower; what Safari rounds is. */
const LEAST_COVER = 40;

const { body, documentElement } = document;
const view = window.visualViewport;

/**
 * Safari's keyboard lies over the page and leaves it as high as it was. So the page takes the part that is to be seen, and
 * with it what lies over the page: that goes by the body as soon as the body is moved.
 */
function takeVisiblePart(): void {
  if (!view) return;
  const height = view.height * view.scale; // a page that is enlarged by two fingers isn't covered
  const isCovered = documentElement.clientHeight - height > LEAST_COVER;
  const wasCovered = body.style.height !== '';
  const top = view.scale > 1 ? 0 : view.pageTop;
  body.style.height = isCovered ? `${height}px` : '';
  body.style.transform = isCovered ? `translateY(${top}px)` : '';
  if (!isCovered || wasCovered) return;
  document.activeElement?.scrollIntoView({ block: 'nearest' });
  window.scrollTo(0, 0); // Safari has moved the whole page up, to show the field where it was
}

view?.addEventListener('resize', takeVisiblePart);
view?.addEventListener('scroll', takeVisiblePart);

export {};
