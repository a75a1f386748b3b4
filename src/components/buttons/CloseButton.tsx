import { Image } from '@/platform/Image';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { useButtonStyles } from './buttonStyles';

type Props = {
  onPress?: () => void;
  /** Of the cross. The area to touch is always large enough. */
  size?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessible?: boolean;
};

/** The cross that closes a page or a card. */
export function CloseButton({ size = 16, style, ...props }: Props) {
  const styles = useButtonStyles();
  return (
    <Pressable
      role="button"
      aria-label={strings.labels.close}
      {...props}
      style={({ pressed }) => [styles.closeButton, style, pressed && styles.navBarPressed]}
    >
      <Image
        source={images.icons.crossClose}
        tintColor={useStyleVariables().$grayIcon}
        style={{ width: size, height: size }}
      />
    </Pressable>
  );
}
