/** The text that was copied last, as far as the person lets the page read it already: it never asks. */
export async function readClipboard(): Promise<string> {
  const { state } = await navigator.permissions.query({ name: 'clipboard-read' as PermissionName });
  return state === 'granted' ? navigator.clipboard.readText() : '';
}
