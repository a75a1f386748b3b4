let currentAttempt = 0;

/** Rejection reason of a sign-in or sign-up step that was cancelled. Callers don't show it to the user. */
export class AttemptCancelledError extends Error {
  override name = 'AttemptCancelledError';
}

/** Cancels the running sign-in or sign-up because the user left the page or started again. Its responses are ignored. */
export function cancelSignInAttempt(): void {
  currentAttempt += 1;
}

/**
 * Returns a guard for the steps of one sign-in or sign-up: `await guard(step)` rejects with `AttemptCancelledError` if the attempt was
 * cancelled meanwhile.
 */
export function createSignInAttemptGuard() {
  const startedAttempt = currentAttempt;
  const throwIfCancelled = () => {
    if (startedAttempt !== currentAttempt) throw new AttemptCancelledError();
  };
  return async <Result>(step: Promise<Result>): Promise<Result> => {
    try {
      const result = await step;
      throwIfCancelled();
      return result;
    } catch (failure) {
      throwIfCancelled();
      throw failure;
    }
  };
}
