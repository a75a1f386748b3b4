import { Image as ExpoImage, type ImageProps } from 'expo-image';
import { useMemo } from 'react';
import { Platform } from 'react-native';

export type { ImageProps };

/** VoiceOver skips images that aren't `accessible`. TalkBack only needs their label. */
const needsAccessibleProp = Platform.OS === 'ios';

/** On the web, expo-image mistakes other transitions, such as that of an opening page, for its own and fades the image out. */
const noTransition: ImageProps = Platform.OS === 'web' ? { transition: null } : {};

/** Images that this device has already displayed. */
const loadedUrls = new Set<string>();

/** Image that is hidden from screen readers as decoration, unless `alt` describes it. */
export function Image({ alt = '', accessibilityLabel = alt, onLoad, ...props }: ImageProps) {
  const { source } = props;
  const url = source && typeof source === 'object' && 'uri' in source ? source.uri : undefined;
  // An image that was displayed before is cached and renders immediately: a placeholder would only flash.
  const isCached = useMemo(() => loadedUrls.has(url ?? ''), [url]);
  const handleLoad: ImageProps['onLoad'] = (event) => {
    loadedUrls.add(url ?? '');
    onLoad?.(event);
  };
  return (
    <ExpoImage
      accessibilityLabel={accessibilityLabel}
      accessible={needsAccessibleProp && accessibilityLabel !== ''}
      {...props}
      {...noTransition}
      {...(isCached && { placeholder: null, transition: null })}
      onLoad={url ? handleLoad : onLoad}
    />
  );
}

/** Clears all image caches. Otherwise photos from conversations would stay on the device after sign-out. */
export function clearImageCaches(): Promise<unknown> {
  loadedUrls.clear();
  return Promise.all([ExpoImage.clearMemoryCache(), ExpoImage.clearDiskCache()]);
}

export const prefetchImages = (urls: string[]): Promise<boolean> => ExpoImage.prefetch(urls);
