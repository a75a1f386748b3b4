/** The part of an HTTP status that clients of the services tell apart. */
export type Status = 400 | 401 | 403 | 404 | 409 | 429 | 500;

/** A request that is understood and refused. The message is for the member to read. */
export class Refusal extends Error {
  constructor(
    readonly status: Status,
    message: string,
    readonly code: string | number = 'MISC_ERROR',
    readonly title?: string,
  ) {
    super(message);
  }
}
