import { ErrorType } from './ErrorType';

/** A request that the back end refused. */
export class RuntimeError extends Error {
  readonly msg: string;
  /** The HTTP status of the answer: `errorType` says 500 wherever the back end names none. */
  status?: number;

  constructor(
    message: string,
    readonly errorType: ErrorType = ErrorType.INTERNAL_SERVER_ERROR,
    /** An `ErrorCode` or one of the back end's numbers, as it came. */
    readonly code: string | number = 0,
    readonly title?: string,
    readonly data?: unknown,
  ) {
    super(message);
    this.msg = message;
    console.error(`Runtime Error: ${message}`);
  }
}

export class AcceptableRuntimeError extends RuntimeError {}
