import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView as NativeWebView, type WebViewProps as NativeProps } from 'react-native-webview';
import { isAndroid } from '@/resources/device';
import { isForOtherApp, isPage, leadsToOtherPage, originOf } from './urls';
import type { WebViewProps } from './types';

type Request = Pick<
  Parameters<NonNullable<NativeProps['onShouldStartLoadWithRequest']>>[0],
  'url' | 'navigationType'
> & {
  /** Missing on Android, which rarely reports requests of frames within the page. */
  isTopFrame?: boolean;
};

export function WebView(props: WebViewProps) {
  const { siteOrigin, onSiteLink, onOtherAppLink, onInsecureLink, onPageLoaded, onMessage } = props;
  const view = useRef<NativeWebView<object>>(null);
  const [currentUrl, setCurrentUrl] = useState(props.url);
  const [crashCount, setCrashCount] = useState(0);
  const loadedUrl = useRef<string>(undefined);
  const isOnSite = (page: string) => originOf(page) === siteOrigin;

  /** Whether the member has tapped a link. On Android, this can't be distinguished from a redirect by the site. */
  const isTappedLink = ({ url, navigationType }: Request) =>
    loadedUrl.current !== undefined &&
    (isAndroid || navigationType === 'click') &&
    leadsToOtherPage(loadedUrl.current, url);

  function shouldLoad(request: Request): boolean {
    const { url, isTopFrame = true } = request;
    if (!isTopFrame) return true;
    if (isForOtherApp(url)) {
      onOtherAppLink(url);
      return false;
    }
    if (/^http:/i.test(url) && !isOnSite(url)) {
      // Before a page has loaded, it's a redirect. Then there is nothing to show here.
      if (loadedUrl.current === undefined) onOtherAppLink(url);
      else onInsecureLink(url);
      return false;
    }
    if (isOnSite(url) && isTappedLink(request)) {
      onSiteLink(url);
      return false;
    }
    if (!isOnSite(url) || isOnSite(currentUrl)) return true;
    setCurrentUrl(url); // reloads the page with the stricter `mixedContentMode`
    return false;
  }

  return (
    <NativeWebView<object>
      key={crashCount}
      ref={view}
      source={{ uri: isPage(currentUrl) ? currentUrl : 'about:blank' }}
      originWhitelist={['*']}
      mixedContentMode={isOnSite(currentUrl) ? 'never' : 'always'}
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
        loadedUrl.current = url;
        onPageLoaded(url, title);
      }}
      onMessage={({ nativeEvent: { data } }) => onMessage?.(data)}
      // When memory is low, the system ends the page's process in the background, which leaves a blank page.
      onContentProcessDidTerminate={() => view.current?.reload()}
      onRenderProcessGone={() => setCrashCount((count) => count + 1)} // on Android, only a new view helps
      startInLoadingState
      renderLoading={() => props.loadingIndicator}
      renderError={() => props.renderError(() => view.current?.reload())}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
