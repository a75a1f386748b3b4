import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';

interface Props extends Omit<
  PressableProps,
  'children' | 'style' | 'role' | 'aria-label' | 'accessibilityLabel'
> {
  /** What a press does: the picture tells only those who see it. */
  label: string;
  icon: ImageProps['source'];
  /** Of the icon. The area to touch is always large enough. */
  size?: number;
  tintColor?: string;
  /** The ground under a finger, where the page isn't white. */
  pressedColor?: string;
  iconStyle?: ImageProps['style'];
  style?: StyleProp<ViewStyle>;
}

/** A picture to press. */
export function IconButton({
  label,
  icon,
  size = 24,
  tintColor,
  pressedColor,
  iconStyle,
  style,
  ...props
}: Props) {
  const styles = useStyles();
  return (
    <Pressable
      role="button"
      aria-label={label}
      {...props}
      style={({ pressed }) => [
        styles.button,
        style,
        pressed && [styles.pressed, pressedColor ? { backgroundColor: pressedColor } : null],
      ]}
    >
      <Image
        source={icon}
        tintColor={tintColor}
        contentFit="contain"
        style={[{ width: size, height: size }, iconStyle]}
      />
    </Pressable>
  );
}

const useStyles = createStyles({
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
});
