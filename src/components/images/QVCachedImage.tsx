import { useState } from 'react';
import { Image, type ImageProps } from '@/platform/Image';
import { isAndroid } from '@/resources/device';
import { useRetryOnReconnect } from '@/services/network/useRetryOnReconnect';

type Props = Omit<ImageProps, 'onLoad'> & {
  /** Called with the image's original size. Never called on Android, so callers need a default size. */
  onLoad?: (size: { width: number; height: number }) => void;
};

/** Image that is cached on the device. If loading fails, it retries when the connection is back. */
export function QVCachedImage({ onLoad, onError, ...props }: Props) {
  const [retryCount, setRetryCount] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  useRetryOnReconnect(hasFailed, () => {
    setHasFailed(false);
    setRetryCount(retryCount + 1);
  });
  return (
    <Image
      key={retryCount}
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
