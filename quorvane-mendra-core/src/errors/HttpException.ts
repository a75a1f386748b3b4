/** The package never throws this class. It only exports it for the apps that use the package. */
export class HttpException extends Error {
  constructor(
    readonly msg: string,
    readonly status: number,
  ) {
    super(msg);
  }
}
