import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView as NativeWebView, type WebViewProps as NativeProps } from 'react-native-webview';
import { isAndroid } from '@/resources/device';
import { isForOtherApp, isPage, leadsOn, originOf } from './addresses';
import type { WebViewProps } from './types';

type Request = Pick<
  Parameters<NonNullable<NativeProps['onShouldStartLoadWithRequest']>>[0],
  'url' | 'navigationType'
> & {
  /** Android doesn't tell it, and hardly ever asks for a frame within the page. */
  isTopFrame?: boolean;
};

export function WebView(props: WebViewProps) {
  const { securedOrigin, onNextPage, onOtherApp, onPage, onMessage } = props;
  const view = useRef<NativeWebView>(null);
  const [address, setAddress] = useState(props.url);
  const [deaths, setDeaths] = useState(0);
  const loaded = useRef<string>(undefined);
  const isSecured = (page: string) => originOf(page) === securedOrigin;

  /** Android doesn't tell a press from another address that the site itself gives. */
  const isPressed = ({ url, navigationType }: Request) =>
    loaded.current !== undefined &&
    (isAndroid || navigationType === 'click') &&
    leadsOn(loaded.current, url);

  function shouldLoad(request: Request): boolean {
    const { url, isTopFrame = true } = request;
    if (!isTopFrame) return true;
    if (isForOtherApp(url)) {
      onOtherApp(url);
      return false;
    }
    if (isSecured(url) && isPressed(request)) {
      onNextPage(url);
      return false;
    }
    if (!isSecured(url) || isSecured(address)) return true;
    setAddress(url); // loads the page again, with the stricter setting
    return false;
  }

  return (
    <NativeWebView
      key={deaths}
      ref={view}
      source={{ uri: isPage(address) ? address : 'about:blank' }}
      originWhitelist={['*']}
      mixedContentMode={isSecured(address) ? 'never' : 'always'}
      setSupportMultipleWindows={false}
      domStorageEnabled
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      allowsProtectedMedia
      mediaPlaybackRequiresUserAction={false}
      androidLayerType="hardware"
      injectedJavaScriptBeforeContentLoaded={props.scriptBeforeContent}
      injectedJavaScript={props.scriptAfterLoad}
      onShouldStartLoadWithRequest={shouldLoad}
      onLoad={({ nativeEvent: { title, url } }) => {
        loaded.current = url;
        onPage(url, title);
      }}
      onMessage={({ nativeEvent: { data } }) => onMessage?.(data)}
      // A phone short of memory ends the page behind another app: it would be empty from then on.
      onContentProcessDidTerminate={() => view.current?.reload()}
      onRenderProcessGone={() => setDeaths((count) => count + 1)} // Android needs a new view
      startInLoadingState
      renderLoading={() => props.loading}
      renderError={() => props.failure(() => view.current?.reload())}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
