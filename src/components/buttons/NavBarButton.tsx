import { Image, type ImageProps } from '@/platform/Image';
import { useState } from 'react';
import {
  Pressable,
  View,
  type ImageStyle,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useAppEvent } from '@/platform/eventBus';
import { useStyleVariables } from '@/resources/createStyles';
import { useIsNarrow } from '@/resources/device';
import { AvatarImage } from '../images/AvatarImage';
import { QVText } from '../QVText';
import { headerMaxFontScale, useButtonStyles } from './buttonStyles';

/** Buttons without a text need an accessible name. */
type AccessibleName =
  | { text: string; 'aria-label'?: string }
  | { text?: undefined; 'aria-label': string };

type Props = AccessibleName & {
  /** URL of the member's photo. Null or undefined shows the default avatar; omit the prop for a text or icon button. */
  avatar?: string | null;
  icon?: ImageProps['source'];
  onPress?: () => void;
  disabled?: boolean;
  /** Colour of the icon. */
  tintColor?: string;
  /** Style of the icon's touch area. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Style of the text or the icon. */
  style?: StyleProp<ImageStyle & TextStyle>;
  // The next three props are the result of `qvTestID`. They don't change the accessible name.
  testID?: string;
  accessibilityLabel?: string;
  accessible?: boolean;
};

/**
 * Header button with the member's avatar, a text or an icon. Forms can disable or enable it from elsewhere: the event
 * `EVENT_UPDATE_NAV_BAR_BUTTON` applies to all header buttons, until their screen re-renders them.
 */
export function NavBarButton(props: Props) {
  const { avatar, text, icon, onPress, tintColor, containerStyle, style, ...others } = props;
  const styles = useButtonStyles();
  const isNarrow = useIsNarrow();
  const { $primary } = useStyleVariables();
  // New props mean that the screen has re-rendered the button, which ends the override.
  const [override, setOverride] = useState<{ disabled: boolean; props: Props }>();
  useAppEvent('EVENT_UPDATE_NAV_BAR_BUTTON', (disabled) => setOverride({ disabled, props }));
  const disabled = override?.props === props ? override.disabled : (props.disabled ?? false);

  const hasAvatar = 'avatar' in props;
  const pressableProps = {
    ...others,
    disabled,
    onPress: () => onPress?.(),
    role: 'button' as const,
  };
  if (!hasAvatar && text) {
    return (
      <Pressable
        aria-label={text}
        {...pressableProps}
        style={({ pressed }) => [
          styles.navBarTextButtonContainer,
          isNarrow && styles.narrow,
          pressed && styles.navBarPressed,
        ]}
      >
        <QVText
          numberOfLines={1}
          maxFontSizeMultiplier={headerMaxFontScale}
          style={[
            styles.navBarButton,
            isNarrow && styles.narrowText,
            !disabled && styles.navBarButtonEnabled,
            style,
          ]}
        >
          {text}
        </QVText>
      </Pressable>
    );
  }
  if (!hasAvatar && !icon) return null;
  return (
    <View style={styles.navBarIconOuterContainer}>
      <Pressable
        aria-label={text}
        {...pressableProps}
        style={({ pressed }) => [
          styles.navBarIconButtonContainer,
          containerStyle,
          isNarrow && styles.narrow,
          pressed && styles.navBarPressed,
        ]}
      >
        {hasAvatar ? (
          <AvatarImage source={avatar} style={styles.avatarImage} />
        ) : (
          <Image
            source={icon}
            tintColor={tintColor ?? $primary}
            contentFit="contain"
            style={[styles.navBarIcon, style]}
          />
        )}
      </Pressable>
    </View>
  );
}
