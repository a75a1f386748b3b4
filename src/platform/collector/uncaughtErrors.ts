/** Tells of errors that nobody caught. The system goes on to handle them as before. */
export function onUncaughtError(report: (error: unknown) => void): void {
  const before = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    report(error);
    before(error, isFatal);
  });
}
