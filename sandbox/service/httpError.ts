/** HTTP error statuses that the services' clients distinguish. */
export type Status = 400 | 401 | 403 | 404 | 409 | 429 | 500;

/** Error response to a request. The app may show `message` to members. */
export class HttpError extends Error {
  constructor(
    readonly status: Status,
    message: string,
    readonly code: string | number = 'MISC_ERROR',
    readonly title?: string,
  ) {
    super(message);
  }
}
