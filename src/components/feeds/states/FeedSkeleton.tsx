import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';

/** A quick answer shows no skeleton at all. */
const DELAY = 300;

const textWidths = ['92%', '98%', '64%'] as const;

/** The shape of the posts that are about to come. */
export function FeedSkeleton({ rows = 4 }: { rows?: number }) {
  const styles = useStyles();
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), DELAY);
    return () => clearTimeout(timer);
  }, []);
  if (!isShown) return null;
  return (
    <View aria-busy aria-label="Loading" role="progressbar">
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={styles.row}>
          <View style={styles.author}>
            <View style={styles.avatar} />
            <View style={styles.names}>
              <View style={[styles.line, styles.name]} />
              <View style={[styles.line, styles.time]} />
            </View>
          </View>
          {textWidths.map((width) => (
            <View key={width} style={[styles.line, { width }]} />
          ))}
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles({
  row: { padding: 16, paddingBottom: 24, gap: 10 },
  author: { flexDirection: 'row', alignItems: 'center', marginBottom: 4 },
  avatar: { width: 40, height: 40, borderRadius: 20, backgroundColor: '$listsBorderColor' },
  names: { flex: 1, marginLeft: 8, gap: 8 },
  line: { height: 12, borderRadius: 6, backgroundColor: '$listsBorderColor' },
  name: { width: '40%' },
  time: { width: '24%', height: 10 },
});
