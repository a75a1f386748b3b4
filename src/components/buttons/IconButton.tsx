import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';

interface Props extends Omit<
  PressableProps,
  'children' | 'style' | 'role' | 'aria-label' | 'accessibilityLabel'
> {
  /** Accessible name: says what the button does. */
  label: string;
  icon: ImageProps['source'];
  /** Size of the icon only. The touch target is always large enough. */
  size?: number;
  tintColor?: string;
  /** Background while pressed, for pages that aren't white. */
  pressedColor?: string;
  iconStyle?: ImageProps['style'];
  style?: StyleProp<ViewStyle>;
}

/** Icon button with a 44-point touch target. */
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
