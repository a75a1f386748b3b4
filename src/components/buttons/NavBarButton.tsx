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
import { headerTypeLimit, useButtonStyles } from './buttonStyles';

/** A picture says nothing to a screen reader, so it needs a name. */
type Named = { text: string; 'aria-label'?: string } | { text?: undefined; 'aria-label': string };

type Props = Named & {
  /** The member's photo. Somebody without one gets the button too, with the drawn avatar. */
  avatar?: string | null;
  icon?: ImageProps['source'];
  onPress?: () => void;
  disabled?: boolean;
  /** Of the icon. */
  tintColor?: string;
  /** Of the touch area of a picture. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the text or the icon. */
  style?: StyleProp<ImageStyle & TextStyle>;
  testID?: string;
  accessibilityLabel?: string;
  accessible?: boolean;
};

/**
 * A button of the header: the member's avatar, a text or an icon. Forms switch it from afar: an
 * event on the bus holds for every button there is, each until its screen draws it again.
 */
export function NavBarButton(props: Props) {
  const { avatar, text, icon, onPress, tintColor, containerStyle, style, ...others } = props;
  const styles = useButtonStyles();
  const isNarrow = useIsNarrow();
  const { $primary } = useStyleVariables();
  // New props mean that the screen has drawn the button again.
  const [told, setTold] = useState<{ disabled: boolean; to: Props }>();
  useAppEvent('EVENT_UPDATE_NAV_BAR_BUTTON', (disabled) => setTold({ disabled, to: props }));
  const disabled = told?.to === props ? told.disabled : (props.disabled ?? false);

  const hasAvatar = 'avatar' in props;
  const control = { ...others, disabled, onPress: () => onPress?.(), role: 'button' as const };
  if (!hasAvatar && text) {
    return (
      <Pressable
        aria-label={text}
        {...control}
        style={({ pressed }) => [
          styles.navBarTextButtonContainer,
          isNarrow && styles.narrow,
          pressed && styles.navBarPressed,
        ]}
      >
        <QVText
          numberOfLines={1}
          maxFontSizeMultiplier={headerTypeLimit}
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
        {...control}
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
