type Permission = PermissionState | 'unknown';

/** Firefox and Safari don't know this permission and throw. */
const permission = (): Promise<Permission> =>
  navigator.permissions.query({ name: 'clipboard-read' as PermissionName }).then(
    ({ state }) => state,
    () => 'unknown',
  );

const pressOnField = (signal?: AbortSignal) =>
  new Promise<void>((resolve) => {
    const onClick = ({ target }: Event) => {
      if (target instanceof HTMLInputElement) resolve();
    };
    addEventListener('click', onClick, { signal });
  });

/**
 * The text that was copied last. A browser that would interrupt the person with a question isn't asked. Some offer to paste
 * instead, beside a field that was just pressed: there this waits for such a press.
 */
export async function readClipboard(until?: AbortSignal): Promise<string> {
  const state = await permission();
  if (state === 'unknown') await pressOnField(until);
  else if (state !== 'granted') return '';
  return navigator.clipboard.readText();
}
