import { useState } from 'react';
import { Image, type ImageProps } from '@/platform/Image';
import { isAndroid } from '@/resources/device';
import { useAgainWhenConnected } from '@/services/network/useAgainWhenConnected';

type Props = Omit<ImageProps, 'onLoad'> & {
  /** The picture's own size, once it is there. Android doesn't tell it. */
  onLoad?: (size: { width: number; height: number }) => void;
};

/** The app's picture element. Pictures from the web are kept on the device. */
export function QVCachedImage({ onLoad, onError, ...props }: Props) {
  const [tries, setTries] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  useAgainWhenConnected(hasFailed, () => {
    setHasFailed(false);
    setTries(tries + 1);
  });
  return (
    <Image
      key={tries}
      cachePolicy="memory-disk"
      transition={150}
      {...props}
      onLoad={({ source: { width, height } }) => {
        if (!isAndroid) onLoad?.({ width, height });
      }}
      onError={(event) => {
        setHasFailed(true);
        onError?.(event);
      }}
    />
  );
}
