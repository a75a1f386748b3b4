import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Linking, type DimensionValue } from 'react-native';
import { isObject } from '@/resources/mergeDeep';
import { createAdPage, adPageEvents, type AdPageOptions } from './adPage';
import { AdPageView } from './AdPageView';
import type { AdPageHandle } from './types';

type AdEvent = { isEmpty?: boolean; size?: unknown; [detail: string]: unknown };

export type GPTHandle = {
  /** Rebuilds the page from the current props and requests another ad. */
  refreshAd: () => void;
};

type Props = AdPageOptions & {
  ref?: Ref<GPTHandle>;
  /** Used until the ad reports its own width. */
  width?: DimensionValue;
  baseUrl?: string;
  /** Called with the URL when the ad is clicked. By default, the system opens the URL. */
  onPress?: (url: string) => void;
  /** Called with every raw message from the page. */
  onMessage?: (text: string) => void;
} & { [Name in (typeof adPageEvents)[number]]?: (event: AdEvent) => void };

const CLICK_DEBOUNCE_MS = 300;
/** Delays opening the link of a clicked ad. One click often triggers two navigations, and only the last one counts. */
let clickTimer: ReturnType<typeof setTimeout> | undefined;

function parseMessage(text: string): Record<string, unknown> {
  try {
    const message: unknown = JSON.parse(text);
    return isObject(message) ? message : {};
  } catch {
    console.debug('Ad page', 'Message is not an object');
    return {};
  }
}

/** Ad slot of the Google Publisher Tag (GPT), rendered as a web page of its own and sized to fit the ad. */
export function GPT({ ref, width = '100%', baseUrl, onPress, onMessage, ...slot }: Props) {
  const pageView = useRef<AdPageHandle>(null);
  const [html, setHtml] = useState(() => createAdPage(slot));
  const [size, setSize] = useState<{ width: DimensionValue; height: number }>({ width, height: 0 });
  useImperativeHandle(ref, () => ({
    refreshAd() {
      setHtml(createAdPage(slot));
      // The page doesn't reload if its HTML hasn't changed. In this case, its script requests another ad.
      pageView.current?.runScript('window.refreshAllSlots && refreshAllSlots()');
    },
  }));

  const handleMessage = (text: string) => {
    onMessage?.(text);
    const message = parseMessage(text);
    const { height } = message;
    if (typeof height === 'number') setSize((previous) => ({ ...previous, height }));
    for (const name of adPageEvents) {
      const event = message[name];
      if (isObject(event)) slot[name]?.(event);
    }
    const renderEnded = message.slotRenderEnded;
    const [adWidth, adHeight] =
      isObject(renderEnded) && Array.isArray(renderEnded.size)
        ? (renderEnded.size as unknown[])
        : [];
    if (typeof adWidth === 'number' && typeof adHeight === 'number' && (adWidth || adHeight)) {
      setSize({ width: adWidth, height: adHeight });
    }
  };
  const handleNavigation = (url: string) => {
    clearTimeout(clickTimer);
    clickTimer = setTimeout(() => {
      if (onPress) onPress(url);
      else Linking.openURL(url).catch((failure: unknown) => console.warn('Ad link', failure));
    }, CLICK_DEBOUNCE_MS);
  };
  return (
    <AdPageView
      ref={pageView}
      html={html}
      baseUrl={baseUrl}
      onMessage={handleMessage}
      onNavigate={handleNavigation}
      style={size}
    />
  );
}
