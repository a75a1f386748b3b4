import { WebView } from 'react-native-webview';
import { observable, useObservable } from '@/platform/observable';

type Entries = { origin: string; names: readonly string[] };

const entriesToRemove = observable<Entries | null>(null);

/** Removes entries from the `localStorage` that a web site has on this phone. */
export const removeFromSite = (entries: Entries): void => entriesToRemove.set(entries);

/** Invisible page of the web site, because only its own pages can access its storage. An empty page also works offline. */
export function SiteStorageCleaner() {
  const entries = useObservable(entriesToRemove);
  if (!entries?.origin) return null;
  return (
    <WebView
      source={{ html: '<p></p>', baseUrl: entries.origin }}
      originWhitelist={['*']}
      domStorageEnabled
      injectedJavaScript={`for (const name of ${JSON.stringify(entries.names)}) localStorage.removeItem(name);
ReactNativeWebView.postMessage('');
true;`}
      onMessage={() => entriesToRemove.set(null)}
      containerStyle={{ position: 'absolute', width: 0, height: 0 }}
    />
  );
}
