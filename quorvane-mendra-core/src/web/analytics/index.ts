export * from './catalogue';

/** Loads all analytics functions on demand. */
export const getAnalyticsClient = () => import('./catalogue');
