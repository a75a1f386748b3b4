/** Global variables that the web page may provide for analytics. */
interface AnalyticsGlobals {
  gtag?: GoogleTag;
  /** False disables Google Analytics. */
  includeTracking?: boolean;
  COMSCORE?: { beacon(parameters: Record<string, string>): void };
}

export type GoogleTag = (command: string, ...details: unknown[]) => void;

export const getAnalyticsGlobals = (): AnalyticsGlobals => globalThis as AnalyticsGlobals;

export const isTrackingEnabled = (): boolean => getAnalyticsGlobals().includeTracking !== false;

/** Event properties that describe the current page. */
export function getPageProperties() {
  const { pathname, search, href } = location;
  return {
    path: pathname,
    pathAndParameters: pathname + search,
    title: document.title,
    url: href,
  };
}
