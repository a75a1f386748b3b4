interface Hermes {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, reason: unknown) => void;
  }) => void;
}

/** Tells of errors that nobody caught. The system goes on to handle them as before. */
export function onUncaughtError(report: (error: unknown) => void): void {
  const before = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    report(error);
    before(error, isFatal);
  });
  // Nobody hears of a promise that failed, except in development, where React Native listens itself.
  if (__DEV__) return;
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, reason) => report(reason),
  });
}
