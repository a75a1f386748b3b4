/*
 * Draws a thin line between rows, indented by 82 points, or by 62 where text has little space,
 * because the later style in the array wins.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';

/** Separator between two list rows. Starts where their text starts. */
export function RowLine() {
  const styles = useStyles();
  const hasLittleTextSpace = useHasLittleTextSpace();
  return <View style={[styles.line, hasLittleTextSpace && styles.besideSmallImage]} />;
}

const useStyles = createStyles({
  line: { height: 1, marginLeft: 82, backgroundColor: '$separator' },
  besideSmallImage: { marginLeft: 62 },
});
