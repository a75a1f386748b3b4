import type { ReactElement } from 'react';

export type WebViewProps = {
  /** Empty for a blank page. */
  url: string;
  /** Runs in each page before the page's own scripts. */
  scriptBeforeContent: string;
  /** Runs in each page once it has loaded. */
  scriptAfterLoad?: string;
  /** Origin of the product's website. Its pages can't load anything over an insecure connection. */
  siteOrigin: string;
  /** Called instead of loading a link to another app, such as mail, telephone or a store. */
  onOtherAppLink: (url: string) => void;
  /** Called instead of loading an unencrypted page of another site, which phones block. Never called in browsers. */
  onInsecureLink: (url: string) => void;
  /** Called instead of loading a tapped link to another page of the product's website. */
  onSiteLink: (url: string) => void;
  /** Called when a page has loaded. Its title may be empty. */
  onPageLoaded: (url: string, title: string) => void;
  /** Receives the messages that a page posts to `ReactNativeWebView`. */
  onMessage?: (text: string) => void;
  loadingIndicator: ReactElement;
  renderError: (retry: () => void) => ReactElement;
};
