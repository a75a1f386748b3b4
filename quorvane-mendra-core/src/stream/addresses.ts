/** The cursor in the address of a next page. */
export function getId(next?: string | null): string | null {
  return (next ?? '').replace(/.+id_lt=/s, '').replace(/&.+/s, '') || null;
}

const picture = /https?:[/|.\w\s-]*\.(?:jpg|gif|png)(?:\?\S*)?/i;

/** The address of the first picture in a text. It may hold blanks. */
export function getImageFromActivity(text?: string | null): string | null {
  return picture.exec(text ?? '')?.[0] ?? null;
}
