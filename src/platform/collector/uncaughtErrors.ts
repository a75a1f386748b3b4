interface Hermes {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, reason: unknown) => void;
  }) => void;
}

/** Reports uncaught errors. React Native's own handler still runs. */
export function onUncaughtError(report: (error: unknown) => void): void {
  const previousHandler = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    report(error);
    previousHandler(error, isFatal);
  });
  // Hermes ignores unhandled rejections by default. In development, React Native already tracks them itself.
  if (__DEV__) return;
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, reason) => report(reason),
  });
}
