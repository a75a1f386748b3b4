/** Tells when another tab of the browser removes an entry of the device store, which all of them share. */
export function onRemovedElsewhere(key: string, listener: () => void): void {
  window.addEventListener('storage', (event) => {
    if (event.key === key && event.newValue === null) listener();
  });
}
