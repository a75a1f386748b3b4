import LinkifyIt from 'linkify-it';
import { Children, Fragment, type ReactNode } from 'react';
import { Linking, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';
import { TextLink } from './TextLink';

type Props = Omit<TextProps, 'onPress'> & {
  /** What is shown in the place of an address. */
  linkText?: (address: string) => string;
  linkStyle?: StyleProp<TextStyle>;
  /** Without it an address opens outside the app. */
  onPressLink?: (address: string, text: string) => void;
};

// Addresses without "https://" are found as well, and e-mail addresses as "mailto:".
const linkify = new LinkifyIt().add('ftp:', null).add('//', null);

const openOutside = (address: string) => {
  Linking.openURL(address).catch((error: unknown) => console.warn('A link did not open', error));
};

/** A text whose web addresses can be pressed. Elements among its pieces stay as they are. */
export function HyperlinkText({
  linkText,
  linkStyle,
  onPressLink = openOutside,
  children,
  ...textProps
}: Props) {
  const styles = useStyles();

  const withLinks = (text: string): ReactNode => {
    const pieces: ReactNode[] = [];
    let end = 0;
    for (const { index, lastIndex, schema, url: named, text: found } of linkify.match(text) ?? []) {
      const url = schema ? named : named.replace(/^http:/, 'https:');
      const shown = linkText?.(url) ?? found;
      pieces.push(
        text.slice(end, index),
        <TextLink
          key={index}
          address={url}
          onPress={() => onPressLink(url, shown)}
          style={[styles.link, linkStyle]}
        >
          {shown}
        </TextLink>,
      );
      end = lastIndex;
    }
    return end ? <Fragment>{[...pieces, text.slice(end)]}</Fragment> : text;
  };
  return (
    <QVText {...textProps}>
      {Children.map(children, (piece) => (typeof piece === 'string' ? withLinks(piece) : piece))}
    </QVText>
  );
}

const useStyles = createStyles({ link: { color: '$blueButton' } });
