import type { StyleProp, TextStyle } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import type { SearchHit } from '@/services/search/hits';
import { marks } from '@/services/search/marks';

interface Props {
  hit: SearchHit;
  attribute: string;
  /** The whole text, or the words around the matches. */
  highlightProperty: '_highlightResult' | '_snippetResult';
  /** 0 for all of them. */
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** One thing that the hit says, with what matches the query on a ground of its own. */
export function HighlightText({
  hit,
  attribute,
  highlightProperty,
  numberOfLines = 0,
  style,
}: Props) {
  const styles = useStyles();
  const marked = hit[highlightProperty]?.[attribute]?.value ?? '';
  return (
    <QVText numberOfLines={numberOfLines} style={style}>
      {marks.split(marked).map(({ text, isMatch }, place) =>
        isMatch ? (
          // oxlint-disable-next-line react/no-array-index-key -- pieces of one text
          <QVText key={place} style={[styles.match, style]}>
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
