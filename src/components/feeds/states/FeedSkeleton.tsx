/*
 * Draws grey shapes in place of posts while a feed loads. `PostPlaceholders` repeats one row, an
 * avatar and a name above lines of text, and `FeedSkeleton` holds it back for 300 ms. `NoRows`
 * uses the undelayed variant as the fallback while its error message is waiting to appear.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { Delayed } from '@/components/states/Delayed';

/**
 * The widths double as React keys within a row, so no two may be equal.
 */
const textWidths = ['92%', '98%', '64%'] as const;

/** Placeholders for posts that are loading. */
export function PostPlaceholders({ rows = 4 }: { rows?: number }) {
  const styles = useStyles();
  return (
    <View aria-busy aria-label="Loading" role="progressbar">
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={styles.row}>
          <View style={styles.author}>
            <View style={styles.avatar} />
            <View style={[styles.line, styles.name]} />
          </View>
          {textWidths.map((width) => (
            <View key={width} style={[styles.line, { width }]} />
          ))}
        </View>
      ))}
    </View>
  );
}

/** Delayed placeholders for posts, so that they don't flash when the response is quick. */
export const FeedSkeleton = (props: { rows?: number }) => (
  <Delayed delayMs={300}>
    <PostPlaceholders {...props} />
  </Delayed>
);

/**
 * Each radius is half the height: 12 of 24 makes the avatar a circle, and 6 of 12 rounds the ends
 * of the lines.
 */
const useStyles = createStyles({
  row: { padding: 16, paddingBottom: 24, gap: 10 },
  author: { flexDirection: 'row', alignItems: 'center', marginBottom: 4 },
  avatar: { width: 24, height: 24, borderRadius: 12, backgroundColor: '$listsBorderColor' },
  line: { height: 12, borderRadius: 6, backgroundColor: '$listsBorderColor' },
  name: { width: '32%', marginLeft: 8 },
});
