import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { AdPageViewProps } from './types';

/**
 * Sandboxed iframe that can't access the app's page. It has no origin, so `baseUrl` isn't used. The browser itself opens the
 * ad's links.
 */
export function AdPageView({ ref, html, onMessage, style }: AdPageViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  // The app can't run scripts in the sandboxed page. So `refreshAd` of `GPT` only loads another ad if the HTML has changed.
  useImperativeHandle(ref, () => ({ runScript: () => {} }));
  const handleMessage = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent<unknown>) => handleMessage(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title="Advertisement"
        srcDoc={html}
        sandbox="allow-popups allow-popups-to-escape-sandbox allow-scripts"
        scrolling="no"
        style={{ flex: 1, border: 0 }}
      />
    </View>
  );
}
