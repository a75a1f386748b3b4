import { Platform, type TextProps } from 'react-native';
import { QVText } from '../QVText';

type Props = Omit<TextProps, 'onPress'> & { address: string; onPress: () => void };
type Press = { preventDefault: () => void; stopPropagation: () => void };

/** A link within a text. In browsers it is a real one, which the keyboard reaches, but pressing it stays in the app. */
export function TextLink({ address, onPress, ...props }: Props) {
  const press =
    Platform.OS === 'web'
      ? {
          href: address,
          onClick: (event: Press) => {
            event.preventDefault();
            event.stopPropagation();
            onPress();
          },
        }
      : { onPress };
  return <QVText role="link" {...props} {...press} />;
}
