import { createContext, useContext } from 'react';
// oxlint-disable-next-line no-restricted-imports -- the wrapper that all other components use
import { Text, type TextProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { LimitedText } from './text/LimitedText';

const InsideTextContext = createContext(false);

/** The app's text component. Inside another `QVText` it is part of the same paragraph and inherits its style. */
export function QVText({ style, ...props }: TextProps) {
  const styles = useStyles();
  const isNested = useContext(InsideTextContext);
  const TextComponent = props.maxFontSizeMultiplier ? LimitedText : Text;
  const element = (
    <TextComponent
      role={props.onPress ? 'button' : undefined}
      // For headings within the page. The page title, which is level 1, passes its own `aria-level`.
      aria-level={props.role === 'heading' ? 2 : undefined}
      {...props}
      // Underlines links within a sentence, because colour alone wouldn't identify them.
      style={isNested ? [props.role === 'link' && styles.link, style] : [styles.text, style]}
    />
  );
  return isNested ? element : <InsideTextContext value>{element}</InsideTextContext>;
}

const useStyles = createStyles({
  link: { textDecorationLine: 'underline' },
  text: { fontFamily: '$fontPrimary', fontSize: 16, color: '$defaultText' },
});
