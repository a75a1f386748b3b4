let session = 0;

/** Another number after each log-out of a member. */
export const currentSession = (): number => session;

export function endCurrentSession(): void {
  session += 1;
}
