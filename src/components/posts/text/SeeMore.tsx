import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';

/** Link at the end of a shortened text that expands it. */
export const SeeMore = ({ onPress }: { onPress: () => void }) => (
  <QVText onPress={onPress} style={useStyles().text}>
    {strings.groups.seeMore}
  </QVText>
);

const useStyles = createStyles({ text: { color: '$feedHeaderSecondaryText' } });
