/** Tells of errors that nobody caught. The browser goes on to handle them as before. */
export function onUncaughtError(report: (error: unknown) => void): void {
  window.addEventListener('error', ({ error, message }) => report(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => report(reason));
}
