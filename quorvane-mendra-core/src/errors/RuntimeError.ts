import { ErrorType } from './ErrorType';

/** Error response of the back end. */
export class RuntimeError extends Error {
  readonly msg: string;
  /** HTTP status of the response. `errorType` can differ: it is 500 if the response contains no error type. */
  status?: number;

  constructor(
    message: string,
    readonly errorType: ErrorType = ErrorType.INTERNAL_SERVER_ERROR,
    /** An `ErrorCode` or a numeric code of the back end. */
    readonly code: string | number = 0,
    readonly title?: string,
    readonly data?: unknown,
  ) {
    super(message);
    this.msg = message;
    console.error(`Runtime Error: ${message}`);
  }
}

/** The package never throws this class. It only exports it for the apps that use the package. */
export class AcceptableRuntimeError extends RuntimeError {}
