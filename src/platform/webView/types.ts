import type { ReactElement } from 'react';

export type WebViewProps = {
  /** Without an address the page is empty. */
  url: string;
  /** Runs in each page before anything of its own. */
  scriptBeforeContent: string;
  /** Runs in each page once it has loaded. */
  scriptAfterLoad?: string;
  /** Pages of this origin load nothing over an insecure connection. */
  securedOrigin: string;
  /** A link leads to another app: mail, telephone, a store. The page stays as it is. */
  onOtherApp: (address: string) => void;
  /** A link to another page of the secured origin was pressed. The page stays as it is. */
  onNextPage: (address: string) => void;
  /** Another page shows. Its title may be empty. */
  onPage: (address: string, title: string) => void;
  /** What a page posts to `ReactNativeWebView`. */
  onMessage?: (text: string) => void;
  loading: ReactElement;
  failure: (retry: () => void) => ReactElement;
};
