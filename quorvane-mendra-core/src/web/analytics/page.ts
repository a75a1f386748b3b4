/** What the page of a web front end offers to analytics. All of it may be missing. */
interface AnalyticsPage {
  gtag?: GoogleTag;
  /** False keeps Google Analytics out. */
  includeTracking?: boolean;
  COMSCORE?: { beacon(facts: Record<string, string>): void };
}

export type GoogleTag = (command: string, ...details: unknown[]) => void;

export const analyticsPage = (): AnalyticsPage => globalThis as AnalyticsPage;

export const isTracked = (): boolean => analyticsPage().includeTracking !== false;

/** Where the visitor is. */
export function pageFacts() {
  const { pathname, search, href } = location;
  return {
    path: pathname,
    pathAndParameters: pathname + search,
    title: document.title,
    url: href,
  };
}
