import { Image, type ImageProps } from '@/platform/Image';
import { isAndroid } from '@/resources/device';

type Props = Omit<ImageProps, 'onLoad'> & {
  /** The picture's own size, once it is there. Android doesn't tell it. */
  onLoad?: (size: { width: number; height: number }) => void;
};

/** The app's picture element. Pictures from the web are kept on the device. */
export const QVCachedImage = ({ onLoad, ...props }: Props) => (
  <Image
    cachePolicy="memory-disk"
    transition={150}
    {...props}
    onLoad={({ source: { width, height } }) => {
      if (!isAndroid) onLoad?.({ width, height });
    }}
  />
);
