/** Reports uncaught errors. The browser still logs them as well. */
export function onUncaughtError(report: (error: unknown) => void): void {
  window.addEventListener('error', ({ error, message }) => report(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => report(reason));
}
