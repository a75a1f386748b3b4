import { useState } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVCachedImage } from './QVCachedImage';
import { useAgainWhenConnected } from '@/services/network/useAgainWhenConnected';

type Props = {
  /** The address of the picture. Without one a drawn avatar stands in. */
  source?: unknown;
  style?: StyleProp<ImageStyle>;
};

/** A member's picture as a circle. */
export function AvatarImage({ source, style }: Props) {
  const styles = useStyles();
  const [failed, setFailed] = useState<unknown>();
  const address = typeof source === 'string' && source && source !== failed ? source : null;
  useAgainWhenConnected(failed !== undefined, () => setFailed(undefined));
  const { width } = StyleSheet.flatten([styles.avatar, style]);
  return (
    <QVCachedImage
      key={address ?? 'default-avatar'}
      source={address ? { uri: address } : images.profile.defaultProfilePic}
      onError={() => setFailed(address)}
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
