import { Image, type ImageProps } from '@/platform/Image';
import { Pressable } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVCachedImage } from '../../images/QVCachedImage';

type Props = {
  /** URL of the photo, or a bundled image. Without a source, the button is for adding a photo. */
  source?: ImageProps['source'];
  /** Size of the icon for adding a photo. Photos always fill the container. */
  imageSize?: 'small';
  onPress?: () => void;
  disabled?: boolean;
  // The next three props are the result of `qvTestID`. They don't change the accessible name.
  testID?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
};

/** Button for one of the member's profile photos. Fills its container. */
export function ProfileImageButton({ source, imageSize, onPress, disabled, ...testProps }: Props) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  const isSmall = imageSize === 'small';
  const { addPhotoIcon, addPhotoIconSmall } = images.profile;
  return (
    <Pressable
      role="button"
      {...testProps}
      aria-label={source ? 'Photo' : strings.groups.addPhoto}
      onPress={onPress}
      disabled={disabled}
      style={({ pressed }) => [styles.slot, !source && styles.empty, pressed && styles.pressed]}
    >
      {source ? (
        <QVCachedImage source={source} contentFit="cover" style={styles.photo} />
      ) : (
        <Image
          source={isSmall ? addPhotoIconSmall : addPhotoIcon}
          tintColor={$grayIcon}
          style={isSmall ? styles.smallIcon : styles.icon}
        />
      )}
    </Pressable>
  );
}

const useStyles = createStyles({
  slot: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  empty: { backgroundColor: '$grayLightBackground' },
  pressed: { opacity: 0.8 },
  photo: { width: '100%', height: '100%', borderRadius: 6, backgroundColor: '$imageLoading' },
  icon: { width: 40, height: 40 },
  smallIcon: { width: 24, height: 24 },
});
