import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { AdPageViewProps } from './types';

/** A frame that can't reach the app's page. The browser itself opens what an ad leads to. */
export function AdPageView({ ref, html, onMessage, style }: AdPageViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({ run: () => {} })); // it is loaded anew with its page
  const hear = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent<unknown>) => hear(event);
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
