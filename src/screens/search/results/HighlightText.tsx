import type { StyleProp, TextStyle } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import type { SearchHit } from '@/services/search/hits';
import { highlightMarks } from '@/services/search/marks';

interface Props {
  hit: SearchHit;
  attribute: string;
  /** Whether to show the whole text, or an excerpt around the matches. */
  highlightProperty: '_highlightResult' | '_snippetResult';
  /** 0 shows all lines. */
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** Text of one field of a hit, with the matches of the query highlighted. */
export function HighlightText({
  hit,
  attribute,
  highlightProperty,
  numberOfLines = 0,
  style,
}: Props) {
  const styles = useStyles();
  const markedText = hit[highlightProperty]?.[attribute]?.value ?? '';
  return (
    <QVText numberOfLines={numberOfLines} style={style}>
      {highlightMarks.split(markedText).map(({ text, isMatch }, index) =>
        isMatch ? (
          // oxlint-disable-next-line react/no-array-index-key -- parts of one string
          <QVText key={index} style={[style, styles.match]}>
            {text}
          </QVText>
        ) : (
          text
        ),
      )}
    </QVText>
  );
}

const useStyles = createStyles({
  match: { color: '$defaultText', backgroundColor: '$textHighlight' },
});
