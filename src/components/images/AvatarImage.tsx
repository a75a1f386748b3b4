/*
 * Turns a loosely typed photo source into a round image and falls back to the bundled default
 * picture. A failed URL is remembered in state, which switches the picture, and it is forgotten on
 * reconnect so that the photo gets another try.
 */
import { useState } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVCachedImage } from './QVCachedImage';
import { useRetryOnReconnect } from '@/services/network/useRetryOnReconnect';

type Props = {
  /** URL of the photo. Anything else shows the default avatar. */
  source?: unknown;
  style?: StyleProp<ImageStyle>;
};

/** Round photo of a member. */
export function AvatarImage({ source, style }: Props) {
  const styles = useStyles();
  // Holds the URL that failed, not a flag, so a different source is tried at once.
  const [failedSource, setFailedSource] = useState<unknown>();
  const url = typeof source === 'string' && source && source !== failedSource ? source : null;
  useRetryOnReconnect(failedSource !== undefined, () => setFailedSource(undefined));
  // The caller's width decides the radius: 68 gives 34, and the default 40 gives 20.
  const { width } = StyleSheet.flatten<StyleProp<ImageStyle>>([styles.avatar, style]) ?? {};
  return (
    <QVCachedImage
      key={url ?? 'default-avatar'}
      source={url ? { uri: url } : images.profile.defaultProfilePic}
      onError={() => setFailedSource(url)}
      contentFit="cover"
      accessible={false}
      style={[styles.avatar, { borderRadius: Math.round(Number(width) / 2) }, style]}
    />
  );
}

const useStyles = createStyles({
  avatar: {
    width: 40,
    height: 40,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '$avatarBorderColor',
    backgroundColor: '$avatarBackgroundColor',
  },
});
