export * from './authAnalytics';
export * from './webAnalytics';
export * from './webEvents';
