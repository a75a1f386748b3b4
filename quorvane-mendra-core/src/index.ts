export * from './converters';
export * from './errors';
export * from './model';
export * from './platform';
export * from './request';
export * from './services';
export * from './stream';
export * from './utils';
