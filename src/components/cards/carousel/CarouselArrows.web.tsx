import { useState } from 'react';
import { View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { IconButton } from '../../buttons/IconButton';
import type { CarouselArrowsProps } from './CarouselArrows';

/** Somebody with a mouse can't swipe. */
const hasMouse = () => window.matchMedia('(hover: hover)').matches;

/** Arrows to turn a carousel with. They show while the mouse or the keyboard is in it. */
export function CarouselArrows({ page, count, onTurn, children }: CarouselArrowsProps) {
  const styles = useStyles();
  const { $defaultText } = useStyleVariables();
  const [isMouse] = useState(hasMouse);
  const [isNear, setIsNear] = useState(false);

  const arrow = (label: string, to: number) =>
    to >= 0 &&
    to < count && (
      <IconButton
        label={label}
        icon={images.icons.arrowRight}
        size={20}
        tintColor={$defaultText}
        onPress={() => onTurn(to)}
        iconStyle={to < page && styles.mirrored}
        style={[styles.arrow, to < page ? styles.left : styles.right, isNear && styles.shown]}
      />
    );
  return (
    <View
      onPointerEnter={() => setIsNear(true)}
      onPointerLeave={() => setIsNear(false)}
      onFocus={() => setIsNear(true)}
      onBlur={() => setIsNear(false)}
    >
      {children}
      {isMouse && arrow('Previous', page - 1)}
      {isMouse && arrow(strings.labels.next, page + 1)}
    </View>
  );
}

const useStyles = createStyles({
  arrow: {
    position: 'absolute',
    top: '50%',
    marginTop: -22,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
    opacity: 0,
  },
  shown: { opacity: 1 },
  left: { left: 8 },
  right: { right: 8 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
