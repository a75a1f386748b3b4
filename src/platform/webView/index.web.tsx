import { useEffect, useRef, useState } from 'react';
import { Linking, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStyleVariables, useTheme, type Theme } from '@/resources/createStyles';
import { isForOtherApp, isPage, leadsOn, originOf } from './addresses';
import type { WebViewProps } from './types';

function run(page: Document, source: string): void {
  const script = page.createElement('script');
  script.textContent = source;
  page.documentElement.append(script);
  script.remove();
}

const darkRule = '(prefers-color-scheme: dark)';

/** Not every browser lets the app's choice of a theme reach the pages in its frames. */
function wear(theme: Theme, page: Document): void {
  const isDark = theme === 'dark';
  if (page.defaultView?.matchMedia(darkRule).matches === isDark) return;
  for (const rule of [...page.styleSheets].flatMap(({ cssRules }) => [...cssRules])) {
    if (rule instanceof page.defaultView!.CSSMediaRule && rule.conditionText === darkRule)
      rule.media.mediaText = isDark ? 'all' : 'not all';
  }
}

/** Some browsers never say that a page can't be reached. */
const PATIENCE = 20_000;

/** All but take the place of the app. It holds for whatever the frame shows later, too. */
const pageMay =
  'allow-downloads allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-same-origin allow-scripts';

/**
 * A frame. A browser lets the app into pages of its own origin only, and not before they have loaded: the others show
 * without title and scripts.
 */
export function WebView(props: WebViewProps) {
  const { url, securedOrigin, scriptBeforeContent, scriptAfterLoad } = props;
  const { onNextPage, onOtherApp, onPage, onMessage } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const theme = useTheme();
  const isOwn = originOf(url) === location.origin;
  const isWaiting = state === 'loading' && isPage(url);

  useEffect(() => {
    if (!isWaiting) return undefined;
    // Another site's page may be there all the same, with a picture that is slow to come.
    const timer = setTimeout(() => setState(isOwn ? 'failed' : 'shown'), PATIENCE);
    return () => clearTimeout(timer);
  }, [isWaiting, isOwn]);

  function onLoad() {
    const page = frame.current?.contentDocument;
    // In place of a page that can't be reached stands one of the browser's, which is closed to the app.
    setState(isOwn && !page && state === 'loading' ? 'failed' : 'shown');
    if (!page?.defaultView) return;
    Object.assign(page.defaultView, {
      ReactNativeWebView: { postMessage: (text: string) => onMessage?.(text) },
    });
    wear(theme, page);
    run(page, scriptBeforeContent);
    if (scriptAfterLoad) run(page, scriptAfterLoad);
    onPage(page.location.href, page.title);
    page.addEventListener('click', (event) => {
      const link = (event.target as Element | null)?.closest('a');
      if (!link?.href || link.target || event.defaultPrevented) return;
      const isOutside = originOf(link.href) !== location.origin || link.pathname.endsWith('.pdf');
      if (isPage(link.href) && isOutside) {
        link.target = '_blank'; // many sites refuse to be shown in a frame, and browsers to show documents there
        link.rel = 'noopener noreferrer';
        return;
      }
      event.preventDefault();
      if (isForOtherApp(link.href)) onOtherApp(link.href);
      else if (originOf(link.href) === securedOrigin && leadsOn(page.URL, link.href))
        onNextPage(link.href);
      else page.location.replace(link.href); // the browser's history is that of the app's screens
    });
  }

  if (state === 'failed') return props.failure(() => setState('loading'));
  return (
    <View style={styles.page}>
      <iframe
        ref={frame}
        title="Web page"
        src={isPage(url) ? url : 'about:blank'}
        onLoad={onLoad}
        allow="autoplay; encrypted-media; fullscreen"
        sandbox={pageMay}
        // Until then some browsers draw it white, whatever the theme.
        style={{ flex: 1, border: 0, opacity: isOwn && state === 'loading' ? 0 : 1 }}
      />
      {state === 'loading' && props.loading}
      {!isOwn && isPage(url) && <OpenOutside url={url} />}
    </View>
  );
}

/** Many sites refuse to be shown in a frame, and nothing tells the app. */
function OpenOutside({ url }: { url: string }) {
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
