export * from './catalogue';

/** All of analytics, loaded when something is first reported. */
export const getAnalyticsClient = () => import('./catalogue');
