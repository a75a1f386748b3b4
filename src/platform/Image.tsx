import { Image as ExpoImage, type ImageProps } from 'expo-image';
import { useMemo, useState } from 'react';
import { Platform } from 'react-native';

export type { ImageProps };

/** VoiceOver skips images that aren't `accessible`. TalkBack only needs their label. */
const needsAccessibleProp = Platform.OS === 'ios';

/** On the web, expo-image mistakes other transitions, such as that of an opening page, for its own and fades the image out. */
const noTransition: ImageProps = Platform.OS === 'web' ? { transition: null } : {};

/** URLs of the images that this device has already displayed, by `cacheKey` or, without one, by URL. */
const loadedUrls = new Map<string, string>();

/** Image that is hidden from screen readers as decoration, unless `alt` describes it. */
export function Image({
  alt = '',
  accessibilityLabel = alt,
  source,
  onLoad,
  onError,
  ...props
}: ImageProps) {
  const webSource = source && typeof source === 'object' && 'uri' in source ? source : undefined;
  const key = webSource?.cacheKey ?? webSource?.uri ?? '';
  // An image that was displayed before is cached and renders immediately: a placeholder would only flash.
  const isCached = useMemo(() => loadedUrls.has(key), [key]);
  // Browsers ignore `cacheKey`. They would load an image again if its URL changes.
  const url = loadedUrls.get(key) ?? webSource?.uri;
  const handleLoad: ImageProps['onLoad'] = (event) => {
    if (url) loadedUrls.set(key, url);
    onLoad?.(event);
  };
  /** Changing it renders the image again, then with its current URL. */
  const [, setExpiredUrl] = useState<string>();
  const handleError: ImageProps['onError'] = (event) => {
    loadedUrls.delete(key);
    if (url === webSource?.uri) onError?.(event);
    else setExpiredUrl(url);
  };
  return (
    <ExpoImage
      accessibilityLabel={accessibilityLabel}
      accessible={needsAccessibleProp && accessibilityLabel !== ''}
      {...props}
      source={webSource ? { ...webSource, uri: url } : source}
      {...noTransition}
      {...(isCached && { placeholder: null, transition: null })}
      onLoad={handleLoad}
      onError={handleError}
    />
  );
}

/** Clears all image caches. Otherwise photos from conversations would stay on the device after sign-out. */
export function clearImageCaches(): Promise<unknown> {
  loadedUrls.clear();
  return Promise.all([ExpoImage.clearMemoryCache(), ExpoImage.clearDiskCache()]);
}

export const prefetchImages = (urls: string[]): Promise<boolean> => ExpoImage.prefetch(urls);
