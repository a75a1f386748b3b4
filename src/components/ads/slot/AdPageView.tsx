import { useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import type { AdPageViewProps } from './types';

/** These never load in the slot. */
const forOthers =
  /^(blob|intent:|tel:|mailto:|maps:|geo:|sms:|https:\/\/adssettings\.google\.com\/whythisad)/i;

export function AdPageView({ ref, html, baseUrl, onMessage, onLeave, style }: AdPageViewProps) {
  const view = useRef<WebView>(null);
  const own = useRef<string>(undefined);
  useImperativeHandle(ref, () => ({
    run: (script) => view.current?.injectJavaScript(`${script}; true;`),
  }));
  return (
    <WebView
      ref={view}
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      bounces={false}
      scrollEnabled={false}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!url || !forOthers.test(url)) return true;
        onLeave(url);
        return false;
      }}
      // Most ads ask for a window of their own. Android would open that past the app.
      onOpenWindow={({ nativeEvent }) => onLeave(nativeEvent.targetUrl)}
      onNavigationStateChange={({ url }) => {
        own.current ??= url;
        if (!url || url === own.current) return;
        view.current?.stopLoading();
        onLeave(url);
      }}
      style={style}
    />
  );
}
