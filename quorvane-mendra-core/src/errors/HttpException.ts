export class HttpException extends Error {
  constructor(
    readonly msg: string,
    readonly status: number,
  ) {
    super(msg);
  }
}
