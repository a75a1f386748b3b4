import { Image as KitImage, type ImageProps } from 'expo-image';
import { useMemo } from 'react';
import { Platform } from 'react-native';

export type { ImageProps };

/** VoiceOver passes over a picture that doesn't say that it is something to stop at. TalkBack goes by its words alone. */
const isReadByItself = Platform.OS === 'ios';

/** In browsers the kit takes any transition for its own, such as that of a page which comes in sight, and fades the picture out again. */
const noFade: ImageProps = Platform.OS === 'web' ? { transition: null } : {};

/** The addresses of the pictures that the device has. */
const loaded = new Set<string>();

/** The app's picture. It is read aloud only when it says with `alt` what it shows; else it is decoration. */
export function Image({ alt = '', accessibilityLabel = alt, onLoad, ...props }: ImageProps) {
  const { source } = props;
  const address = source && typeof source === 'object' && 'uri' in source ? source.uri : undefined;
  // One that was just seen on another page is there at once: a stand-in would only flash.
  const isThere = useMemo(() => loaded.has(address ?? ''), [address]);
  const noteAddress: ImageProps['onLoad'] = (event) => {
    loaded.add(address ?? '');
    onLoad?.(event);
  };
  return (
    <KitImage
      accessibilityLabel={accessibilityLabel}
      accessible={isReadByItself && accessibilityLabel !== ''}
      {...props}
      {...noFade}
      {...(isThere && { placeholder: null, transition: null })}
      onLoad={address ? noteAddress : onLoad}
    />
  );
}

/** Photos from conversations would outlast the session of those who had them. */
export function forgetPictures(): Promise<unknown> {
  loaded.clear();
  return Promise.all([KitImage.clearMemoryCache(), KitImage.clearDiskCache()]);
}

/** Loads pictures that are about to be shown. */
export const loadAhead = (addresses: string[]): Promise<boolean> => KitImage.prefetch(addresses);
