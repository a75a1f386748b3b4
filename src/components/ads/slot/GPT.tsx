import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Linking, type DimensionValue } from 'react-native';
import { isObject } from '@/resources/mergeDeep';
import { adPage, adPageEvents, type AdPage } from './adPage';
import { AdPageView } from './AdPageView';
import type { AdPageHandle } from './types';

type AdEvent = { isEmpty?: boolean; size?: unknown; [detail: string]: unknown };

export type GPTHandle = {
  /** Builds the page from the values of now, and asks for another ad. */
  refreshAd: () => void;
};

type Props = AdPage & {
  ref?: Ref<GPTHandle>;
  /** Until the ad has told its own. */
  width?: DimensionValue;
  baseUrl?: string;
  /** Gets the addresses that the ad leads to. Without it the system opens them. */
  onPress?: (address: string) => void;
  /** Every message of the page as it is. */
  onMessage?: (text: string) => void;
} & { [Name in (typeof adPageEvents)[number]]?: (event: AdEvent) => void };

const PRESS_DEBOUNCE = 300;
/** One press often tells two addresses: the last one counts. */
let pressed: ReturnType<typeof setTimeout> | undefined;

function parse(text: string): Record<string, unknown> {
  try {
    const message: unknown = JSON.parse(text);
    return isObject(message) ? message : {};
  } catch {
    console.debug('Ad page', 'a message that is no record');
    return {};
  }
}

/** An ad slot that is a small page of its own, as large as its ad. */
export function GPT({ ref, width = '100%', baseUrl, onPress, onMessage, ...slot }: Props) {
  const view = useRef<AdPageHandle>(null);
  const [html, setHtml] = useState(() => adPage(slot));
  const [size, setSize] = useState<{ width: DimensionValue; height: number }>({ width, height: 0 });
  useImperativeHandle(ref, () => ({
    refreshAd() {
      setHtml(adPage(slot));
      view.current?.run('window.refreshAllSlots && refreshAllSlots()');
    },
  }));

  const hear = (text: string) => {
    onMessage?.(text);
    const message = parse(text);
    const { height } = message;
    if (typeof height === 'number') setSize((known) => ({ ...known, height }));
    for (const name of adPageEvents) {
      const event = message[name];
      if (isObject(event)) slot[name]?.(event);
    }
    const ended = message.slotRenderEnded;
    const [wide, high] =
      isObject(ended) && Array.isArray(ended.size) ? (ended.size as unknown[]) : [];
    if (typeof wide === 'number' && typeof high === 'number' && (wide || high)) {
      setSize({ width: wide, height: high });
    }
  };
  const leave = (address: string) => {
    clearTimeout(pressed);
    pressed = setTimeout(() => {
      if (onPress) onPress(address);
      else Linking.openURL(address).catch((failure: unknown) => console.warn('Ad link', failure));
    }, PRESS_DEBOUNCE);
  };
  return (
    <AdPageView
      ref={view}
      html={html}
      baseUrl={baseUrl}
      onMessage={hear}
      onLeave={leave}
      style={size}
    />
  );
}
