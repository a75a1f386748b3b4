type Permission = PermissionState | 'unknown';

/** Returns "unknown" in Firefox and Safari, which reject because they don't know this permission. */
const getPermission = (): Promise<Permission> =>
  navigator.permissions.query({ name: 'clipboard-read' as PermissionName }).then(
    ({ state }) => state,
    () => 'unknown',
  );

const waitForFieldClick = (signal?: AbortSignal) =>
  new Promise<void>((resolve) => {
    const onClick = ({ target }: Event) => {
      if (target instanceof HTMLInputElement) resolve();
    };
    addEventListener('click', onClick, { signal });
  });

/**
 * Returns the text on the clipboard, or "" if the browser would ask for permission. Firefox and Safari show a "Paste" button
 * instead, next to a field that was just clicked. There, this waits for such a click.
 */
export async function readClipboard(signal?: AbortSignal): Promise<string> {
  const state = await getPermission();
  if (state === 'unknown') await waitForFieldClick(signal);
  else if (state !== 'granted') return '';
  return navigator.clipboard.readText();
}
