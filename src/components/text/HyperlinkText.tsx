/*
 * Splits each direct string child at the URLs that `findLinks` reports and puts a `TextLink` in
 * place of each, all nested in one `QVText`. The caller can replace the label, the style and the
 * press handler, which receives both the URL and the text shown.
 */
import { Children, Fragment, type ReactNode } from 'react';
import { Linking, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { findLinks } from '@/lib/links';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';
import { TextLink } from './TextLink';

type Props = Omit<TextProps, 'onPress'> & {
  /** Returns the text to show instead of a URL. */
  linkText?: (url: string) => string;
  linkStyle?: StyleProp<TextStyle>;
  /** By default, URLs open outside the app. */
  onPressLink?: (url: string, text: string) => void;
};

const openExternally = (url: string) => {
  Linking.openURL(url).catch((error: unknown) => console.warn('A link did not open', error));
};

/** Text in which URLs are links. Nested elements stay unchanged. */
export function HyperlinkText({
  linkText,
  linkStyle,
  onPressLink = openExternally,
  children,
  ...textProps
}: Props) {
  const styles = useStyles();

  // In "See nhs.uk, ok", the match runs from 4 to 10, which gives "See ", the link, and ", ok" as
  // the rest. Matches must be in ascending order and must not overlap, because each slice starts
  // where the previous match ended.
  const withLinks = (text: string): ReactNode => {
    const parts: ReactNode[] = [];
    let end = 0;
    for (const { index, lastIndex, schema, url: href, text: label } of findLinks(text)) {
      // For URLs without a scheme, linkify-it assumes "http:".
      const url = schema ? href : href.replace(/^http:/, 'https:');
      const displayText = linkText?.(url) ?? label;
      parts.push(
        text.slice(end, index),
        <TextLink
          key={index}
          url={url}
          onPress={() => onPressLink(url, displayText)}
          style={[styles.link, linkStyle]}
        >
          {displayText}
        </TextLink>,
      );
      end = lastIndex;
    }
    // `end` is still 0 only if there was no match, and then the plain string is enough.
    return end ? <Fragment>{[...parts, text.slice(end)]}</Fragment> : text;
  };
  return (
    <QVText {...textProps}>
      {Children.map(children, (child) => (typeof child === 'string' ? withLinks(child) : child))}
    </QVText>
  );
}

const useStyles = createStyles({ link: { color: '$blueButton' } });
