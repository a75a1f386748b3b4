import { useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import type { AdPageViewProps } from './types';

/** URLs that never load inside the slot. */
const externalUrls =
  /^(blob|intent:|tel:|mailto:|maps:|geo:|sms:|https:\/\/adssettings\.google\.com\/whythisad)/i;

export function AdPageView({ ref, html, baseUrl, onMessage, onNavigate, style }: AdPageViewProps) {
  const webView = useRef<WebView<object>>(null);
  const initialUrl = useRef<string>(undefined);
  useImperativeHandle(ref, () => ({
    runScript: (script) => webView.current?.injectJavaScript(`${script}; true;`),
  }));
  return (
    <WebView<object>
      ref={webView}
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      bounces={false}
      scrollEnabled={false}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!url || !externalUrls.test(url)) return true;
        onNavigate(url);
        return false;
      }}
      // Most ads open links in a new window. Without this handler, Android would open them in the browser and skip `onNavigate`.
      onOpenWindow={({ nativeEvent }) => onNavigate(nativeEvent.targetUrl)}
      onNavigationStateChange={({ url }) => {
        initialUrl.current ??= url;
        if (!url || url === initialUrl.current) return;
        webView.current?.stopLoading();
        onNavigate(url);
      }}
      style={style}
    />
  );
}
