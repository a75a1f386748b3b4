export * from './ErrorCode';
export * from './ErrorType';
export * from './HttpException';
export * from './RuntimeError';
export * from './texts';
