import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { useIsTight } from '@/resources/device';

/** Between two rows of a tab's list, from where their texts begin. */
export function RowLine() {
  const styles = useStyles();
  const isTight = useIsTight();
  return <View style={[styles.line, isTight && styles.besideSmallPicture]} />;
}

const useStyles = createStyles({
  line: { height: 1, marginLeft: 82, backgroundColor: '$separator' },
  besideSmallPicture: { marginLeft: 62 },
});
