/*
 * Frames a short list of results with a heading above and a button below. It knows nothing about
 * the results themselves: the rows come in as children, and the caller decides what the button
 * does.
 */
import type { PropsWithChildren } from 'react';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

interface Props {
  /**
   * Separate from `segment`, since the two can differ: the posts section has its own heading but
   * points to the groups segment.
   */
  title: string;
  /** Name of the segment that contains all results. */
  segment: string;
  onPressAll: () => void;
}

/** The first results of one segment, with a button that opens the segment. */
export function ResultsSection({ title, segment, onPressAll, children }: PropsWithChildren<Props>) {
  const styles = useStyles();
  // The icon takes its colour as a prop and not through the style sheet, so it needs the resolved
  // value instead of the '$primary' name.
  const { $primary } = useStyleVariables();
  return (
    <View>
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      {children}
      <Pressable role="button" onPress={onPressAll} style={styles.all}>
        <QVText style={styles.text}>
          {strings.search.seeAllResultsIn} <QVText style={styles.segment}>{segment}</QVText>
        </QVText>
        <Image source={images.icons.arrowRightCircle} tintColor={$primary} style={styles.arrow} />
      </Pressable>
    </View>
  );
}

/**
 * The minimum height of 44 makes the button easier to hit than its text line of 22 would.
 */
const useStyles = createStyles({
  title: { padding: 16, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  all: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 16,
  },
  text: { flexShrink: 1, lineHeight: 22 },
  segment: { color: '$primary' },
  arrow: { width: 20, height: 20 },
});
