import { useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { useOpenedItem } from '@/platform/useOpenedItem';
import { createStyles } from '@/resources/createStyles';
import { SeeMore } from './SeeMore';

type Props = Omit<ComponentProps<typeof HyperlinkText>, 'numberOfLines' | 'onTextLayout'> & {
  text: string;
  /** Maximum number of lines. 0 shows all. */
  limit: number;
  /** Shows "See More" when the text is longer. */
  canExpand: boolean;
};

/** Every line on a phone fits at least this many characters, even with the largest font. */
const MIN_CHARACTERS_PER_LINE = 16;

/** Returns false if the text surely fits, so that its lines don't have to be counted. */
const mayExceed = (text: string, limit: number): boolean =>
  text
    .split('\n')
    .reduce(
      (lineCount, paragraph) =>
        lineCount + Math.max(1, Math.ceil(paragraph.length / MIN_CHARACTERS_PER_LINE)),
      0,
    ) > limit;

/** Text with a limited number of lines. Truncated lines can't be counted, so the full text is laid out once, invisibly. */
export function LimitedLines({ text, limit, canExpand, selectable, style, ...props }: Props) {
  const styles = useStyles();
  const [lineCount, setLineCount] = useState<number>();
  const [isOpen, open] = useOpenedItem(text);
  const isLimited = limit > 0 && !isOpen;
  const shouldCountLines =
    isLimited && canExpand && lineCount === undefined && mayExceed(text, limit);
  return (
    <View>
      <HyperlinkText
        {...props}
        selectable={selectable}
        numberOfLines={isLimited ? limit : undefined}
        style={style}
      />
      {shouldCountLines && (
        <HyperlinkText
          {...props}
          aria-hidden
          onTextLayout={({ nativeEvent }) => setLineCount(nativeEvent.lines.length)}
          style={[style, styles.invisible]}
        />
      )}
      {isLimited && lineCount !== undefined && lineCount > limit && <SeeMore onPress={open} />}
    </View>
  );
}

const useStyles = createStyles({
  invisible: { position: 'absolute', top: 0, right: 0, left: 0, opacity: 0, pointerEvents: 'none' },
});
