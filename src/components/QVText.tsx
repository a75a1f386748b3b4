import { createContext, useContext } from 'react';
// oxlint-disable-next-line no-restricted-imports -- all others draw it through this
import { Text, type TextProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { LimitedText } from './text/LimitedText';

const InsideText = createContext(false);

/** The app's text. Inside another one it is a run of the same paragraph and takes over its style. */
export function QVText({ style, ...props }: TextProps) {
  const styles = useStyles();
  const isRun = useContext(InsideText);
  const Words = props.maxFontSizeMultiplier ? LimitedText : Text;
  const text = (
    <Words
      role={props.onPress ? 'button' : undefined}
      // The page's own title names its level.
      aria-level={props.role === 'heading' ? 2 : undefined}
      {...props}
      // Within a sentence colour alone doesn't tell a link.
      style={isRun ? [props.role === 'link' && styles.link, style] : [styles.text, style]}
    />
  );
  return isRun ? text : <InsideText value>{text}</InsideText>;
}

const useStyles = createStyles({
  link: { textDecorationLine: 'underline' },
  text: { fontFamily: '$fontPrimary', fontSize: 16, color: '$defaultText' },
});
