import { Platform, type TextProps } from 'react-native';
import { QVText } from '../QVText';

type Props = Omit<TextProps, 'onPress'> & { url: string; onPress: () => void };
type ClickEvent = { preventDefault: () => void; stopPropagation: () => void };

/** Link within a text. In browsers, it is a real link with keyboard focus, but a click doesn't leave the app. */
export function TextLink({ url, onPress, ...props }: Props) {
  const linkProps =
    Platform.OS === 'web'
      ? {
          href: url,
          onClick: (event: ClickEvent) => {
            event.preventDefault();
            event.stopPropagation();
            onPress();
          },
        }
      : { onPress };
  return <QVText role="link" {...props} {...linkProps} />;
}
