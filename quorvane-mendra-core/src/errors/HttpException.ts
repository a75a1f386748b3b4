/** Not thrown by this package, but exported for hosts. */
export class HttpException extends Error {
  constructor(
    readonly msg: string,
    readonly status: number,
  ) {
    super(msg);
  }
}
