let attempt = 0;

/** What a sign-in or sign-up fails with that nobody waits for any more. There is nothing to say about it. */
export class AttemptOver extends Error {
  override name = 'AttemptOver';
}

/** Whoever tries to get in has left the page, or begins anew: what comes of it from now on changes nothing. */
export function endAttempt(): void {
  attempt += 1;
}

/** Guards the steps of one attempt, each with `await inAttempt(step)`: once it is over they fail with `AttemptOver`. */
export function thisAttempt() {
  const started = attempt;
  const checkIt = () => {
    if (started !== attempt) throw new AttemptOver();
  };
  return async <Result>(step: Promise<Result>): Promise<Result> => {
    try {
      const result = await step;
      checkIt();
      return result;
    } catch (failure) {
      checkIt();
      throw failure;
    }
  };
}
