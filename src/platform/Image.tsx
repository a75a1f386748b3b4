import { Image as KitImage, type ImageProps } from 'expo-image';

export type { ImageProps };

/** The app's picture. It is read aloud only when it says with `alt` what it shows; else it is decoration. */
export const Image = ({ alt = '', accessibilityLabel = alt, ...props }: ImageProps) => (
  <KitImage accessibilityLabel={accessibilityLabel} {...props} />
);

/** Photos from conversations would outlast the session of those who had them. */
export const forgetPictures = (): Promise<unknown> =>
  Promise.all([KitImage.clearMemoryCache(), KitImage.clearDiskCache()]);

/** Loads pictures that are about to be shown. */
export const loadAhead = (addresses: string[]): Promise<boolean> => KitImage.prefetch(addresses);
