let sessionNumber = 0;

/** Returns a number that changes with every sign-out. Compare it to ignore responses that belong to a previous session. */
export const currentSession = (): number => sessionNumber;

export function endCurrentSession(): void {
  sessionNumber += 1;
}
