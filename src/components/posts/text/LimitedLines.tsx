import { useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { useOpened } from '@/platform/useOpened';
import { createStyles } from '@/resources/createStyles';
import { SeeMore } from './SeeMore';

type Props = Omit<ComponentProps<typeof HyperlinkText>, 'numberOfLines' | 'onTextLayout'> & {
  text: string;
  /** 0 shows all. */
  limit: number;
  /** The rest can be asked for. */
  canOpen: boolean;
};

/** No line of a phone holds fewer characters, however large the type. */
const FEWEST_IN_LINE = 16;

const mayExceed = (text: string, limit: number): boolean =>
  text
    .split('\n')
    .reduce((lines, part) => lines + Math.max(1, Math.ceil(part.length / FEWEST_IN_LINE)), 0) >
  limit;

/** Shows so many lines of a text. A line that is cut off can't be counted, so the whole text is laid out once, unseen. */
export function LimitedLines({ text, limit, canOpen, selectable, style, ...props }: Props) {
  const styles = useStyles();
  const [lines, setLines] = useState<number>();
  const [isOpen, open] = useOpened(text);
  const isLimited = limit > 0 && !isOpen;
  const mustCount = isLimited && canOpen && lines === undefined && mayExceed(text, limit);
  return (
    <View>
      <HyperlinkText
        {...props}
        selectable={selectable}
        numberOfLines={isLimited ? limit : undefined}
        style={style}
      />
      {mustCount && (
        <HyperlinkText
          {...props}
          aria-hidden
          onTextLayout={({ nativeEvent }) => setLines(nativeEvent.lines.length)}
          style={[style, styles.unseen]}
        />
      )}
      {isLimited && lines !== undefined && lines > limit && <SeeMore onPress={open} />}
    </View>
  );
}

const useStyles = createStyles({
  unseen: { position: 'absolute', top: 0, right: 0, left: 0, opacity: 0, pointerEvents: 'none' },
});
