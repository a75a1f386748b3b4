import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { IconButton } from '../buttons/IconButton';

/** Close button of a floating bar. */
export const BarCloseButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    label={strings.labels.close}
    icon={images.icons.crossCloseWhite}
    size={14}
    pressedColor="rgba(0, 0, 0, 0.12)"
    hitSlop={8}
    onPress={onPress}
  />
);
