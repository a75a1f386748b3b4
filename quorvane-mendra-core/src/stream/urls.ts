/** Extracts the `id_lt` cursor from the URL of the next page. Returns null if there is no next page. */
export function getId(next?: string | null): string | null {
  return (next ?? '').replace(/.+id_lt=/s, '').replace(/&.+/s, '') || null;
}

const imageUrlPattern = /https?:[/|.\w\s-]*\.(?:jpg|gif|png)(?:\?\S*)?/i;

/** Returns the first image URL in a text. The URL may contain spaces. */
export function getImageFromActivity(text?: string | null): string | null {
  return imageUrlPattern.exec(text ?? '')?.[0] ?? null;
}
