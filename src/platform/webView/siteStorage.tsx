import { WebView } from 'react-native-webview';
import { observable, useObservable } from '@/platform/observable';

type Entries = { origin: string; names: readonly string[] };

const unwanted = observable<Entries | null>(null);

/** Takes entries out of the storage that the pages of a web site have on this phone. */
export const removeFromSite = (entries: Entries): void => unwanted.set(entries);

/** Only a page of the site gets at its storage. An empty one does, without a connection. */
export function SiteStorageCleaner() {
  const entries = useObservable(unwanted);
  if (!entries?.origin) return null;
  return (
    <WebView
      source={{ html: '<p></p>', baseUrl: entries.origin }}
      originWhitelist={['*']}
      domStorageEnabled
      injectedJavaScript={`for (const name of ${JSON.stringify(entries.names)}) localStorage.removeItem(name);
ReactNativeWebView.postMessage('');
true;`}
      onMessage={() => unwanted.set(null)}
      containerStyle={{ position: 'absolute', width: 0, height: 0 }}
    />
  );
}
