export * from './userRequests';
export * from './userResponse';
