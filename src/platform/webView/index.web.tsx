import { useEffect, useRef, useState } from 'react';
import { Linking, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStyleVariables, useTheme, type Theme } from '@/resources/createStyles';
import { isForOtherApp, isPage, leadsToOtherPage, originOf } from './urls';
import type { WebViewProps } from './types';

function runScript(page: Document, source: string): void {
  const script = page.createElement('script');
  script.textContent = source;
  page.documentElement.append(script);
  script.remove();
}

const darkQuery = '(prefers-color-scheme: dark)';

/** Applies the app's theme to the page, because some browsers only pass the system's theme to iframes. */
function applyTheme(theme: Theme, page: Document): void {
  const isDark = theme === 'dark';
  if (page.defaultView?.matchMedia(darkQuery).matches === isDark) return;
  for (const rule of [...page.styleSheets].flatMap(({ cssRules }) => [...cssRules])) {
    if (rule instanceof page.defaultView!.CSSMediaRule && rule.conditionText === darkQuery)
      rule.media.mediaText = isDark ? 'all' : 'not all';
  }
}

/** Some browsers never report that a page can't be loaded. */
const TIMEOUT_MS = 20_000;

/** Allows everything except navigating the app's own window. Also applies to pages that the frame loads later. */
const sandboxPermissions =
  'allow-downloads allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-same-origin allow-scripts';

/**
 * Web page in an iframe. Browsers only let the app access pages of its own origin, and only after they have loaded. For all
 * others, the scripts don't run and the title is unknown.
 */
export function WebView(props: WebViewProps) {
  const { url, siteOrigin, scriptBeforeContent, scriptAfterLoad } = props;
  const { onSiteLink, onOtherAppLink, onPageLoaded, onMessage } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const theme = useTheme();
  const isOwnOrigin = originOf(url) === location.origin;
  const isLoading = state === 'loading' && isPage(url);

  useEffect(() => {
    if (!isLoading) return undefined;
    // A page of another site may already be visible, and only an image is still loading.
    const timer = setTimeout(() => setState(isOwnOrigin ? 'failed' : 'shown'), TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isLoading, isOwnOrigin]);

  function onLoad() {
    const page = frame.current?.contentDocument;
    // If a page can't be reached, the frame contains the browser's error page, which the app can't access.
    setState(isOwnOrigin && !page && state === 'loading' ? 'failed' : 'shown');
    if (!page?.defaultView) return;
    Object.assign(page.defaultView, {
      ReactNativeWebView: { postMessage: (text: string) => onMessage?.(text) },
    });
    applyTheme(theme, page);
    runScript(page, scriptBeforeContent);
    if (scriptAfterLoad) runScript(page, scriptAfterLoad);
    onPageLoaded(page.location.href, page.title);
    page.addEventListener('click', (event) => {
      const link = (event.target as Element | null)?.closest('a');
      if (!link?.href || link.target || event.defaultPrevented) return;
      const isOutside = originOf(link.href) !== location.origin || link.pathname.endsWith('.pdf');
      if (isPage(link.href) && isOutside) {
        link.target = '_blank'; // many sites and all PDFs refuse to load in this frame
        link.rel = 'noopener noreferrer';
        return;
      }
      event.preventDefault();
      if (isForOtherApp(link.href)) onOtherAppLink(link.href);
      else if (originOf(link.href) === siteOrigin && leadsToOtherPage(page.URL, link.href))
        onSiteLink(link.href);
      else page.location.replace(link.href); // adds no entry to the browser's history, which only contains the app's screens
    });
  }

  if (state === 'failed') return props.renderError(() => setState('loading'));
  return (
    <View style={styles.page}>
      <iframe
        ref={frame}
        title="Web page"
        src={isPage(url) ? url : 'about:blank'}
        onLoad={onLoad}
        allow="autoplay; encrypted-media; fullscreen"
        sandbox={sandboxPermissions}
        // Until the page has loaded, some browsers render a white frame in any theme.
        style={{ flex: 1, border: 0, opacity: isOwnOrigin && state === 'loading' ? 0 : 1 }}
      />
      {state === 'loading' && props.loadingIndicator}
      {!isOwnOrigin && isPage(url) && <OpenInNewTab url={url} />}
    </View>
  );
}

/** Link for sites that refuse to be shown in a frame, which the app can't detect. */
function OpenInNewTab({ url }: { url: string }) {
  const { $primary, $pageBackground, $fontPrimaryMedium } = useStyleVariables();
  return (
    <Pressable
      role="link"
      onPress={() => void Linking.openURL(url)}
      style={[styles.outside, { backgroundColor: $pageBackground }]}
    >
      <Text style={{ color: $primary, fontFamily: $fontPrimaryMedium }}>Open in a new tab</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  outside: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});
