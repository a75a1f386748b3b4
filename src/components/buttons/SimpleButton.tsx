import { Image, type ImageProps } from '@/platform/Image';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { QVText } from '../QVText';
import { useButtonStyles } from './buttonStyles';

type Props = {
  text: string;
  onPress?: () => void;
  /** Background colour. Forms use it to grey out the button, which can still be pressed and then shows what is missing. */
  buttonColor?: string;
  textColor?: string;
  fontSize?: number;
  /** Shown before the text. */
  icon?: ImageProps['source'];
  style?: StyleProp<ViewStyle>;
  // The next three props are the result of `qvTestID`. They don't change the accessible name.
  testID?: string;
  accessibilityLabel?: string;
  accessible?: boolean;
};

/** Filled button for the main action of a page. */
export function SimpleButton({
  text,
  onPress,
  buttonColor,
  textColor = '#ffffff',
  fontSize = 18,
  icon,
  style,
  ...testProps
}: Props) {
  const styles = useButtonStyles();
  return (
    <Pressable
      role="button"
      aria-label={text}
      {...testProps}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        buttonColor ? { backgroundColor: buttonColor } : null,
        style,
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.textContainer, { pointerEvents: 'none' }]}>
        {icon ? <Image source={icon} style={styles.icon} contentFit="contain" /> : null}
        <QVText style={[styles.buttonText, { color: textColor, fontSize }]}>{text}</QVText>
      </View>
    </Pressable>
  );
}
