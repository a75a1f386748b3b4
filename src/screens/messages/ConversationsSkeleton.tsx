/*
 * Draws five gray rows shaped like conversations, each with a round picture and two bars for text,
 * and exposes them together as one busy progress bar.
 */
import { View } from 'react-native';
import { Delayed } from '@/components/states/Delayed';
import { createStyles } from '@/resources/createStyles';
import { listRow } from '@/resources/sharedStyles';

/** Placeholder while the conversations are loading. Delayed, so that it isn't shown for quick responses. */
export function ConversationsSkeleton() {
  const styles = useStyles();
  return (
    <Delayed delayMs={300}>
      <View aria-busy aria-label="Loading" role="progressbar">
        {Array.from({ length: 5 }, (_, row) => (
          <View key={row} style={styles.row}>
            <View style={styles.picture} />
            <View style={styles.texts}>
              <View style={[styles.line, styles.name]} />
              <View style={styles.line} />
            </View>
          </View>
        ))}
      </View>
    </Delayed>
  );
}

/**
 * `name` only overrides the width, 36% instead of 80%, so it must follow `line` in the style
 * array. The radius of 30 makes the picture of 60 by 60 a circle.
 */
const useStyles = createStyles({
  row: { ...listRow, height: 82 },
  picture: { width: 60, height: 60, borderRadius: 30, backgroundColor: '$listsBorderColor' },
  texts: { flex: 1, gap: 10 },
  line: { width: '80%', height: 12, borderRadius: 6, backgroundColor: '$listsBorderColor' },
  name: { width: '36%' },
});
