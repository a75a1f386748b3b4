/*
 * Wraps the carousel and, in browsers with a mouse, lays buttons for the previous and the next
 * page over its sides. The parent owns the page: an arrow only asks for a neighbouring one, and
 * the new page then decides which arrows are left. Inactive arrows are transparent but still
 * mounted, so the keyboard can reach them, which makes them visible.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { IconButton } from '../../buttons/IconButton';
import type { CarouselArrowsProps } from './CarouselArrows';

/** Whether the browser is used with a mouse, which can't swipe a carousel. */
const hasMouse = () => window.matchMedia('(hover: hover)').matches;

/** Arrow buttons for a carousel. They are visible while the carousel is hovered or has the keyboard focus. */
export function CarouselArrows({ page, pageCount, onChangePage, children }: CarouselArrowsProps) {
  const styles = useStyles();
  const { $defaultText } = useStyleVariables();
  // Passing the function itself makes React call it only for the initial state, so a mouse
  // connected later has no effect until the component mounts again.
  const [usesMouse] = useState(hasMouse);
  const [isActive, setIsActive] = useState(false);

  // Gives false, which renders nothing, for a page outside the list. On page 0 of 4, the previous
  // arrow would lead to -1 and is left out, while the next one leads to 1. Both use the same icon,
  // mirrored for the way back.
  const renderArrow = (label: string, targetPage: number) =>
    targetPage >= 0 &&
    targetPage < pageCount && (
      <IconButton
        label={label}
        icon={images.icons.arrowRight}
        size={20}
        tintColor={$defaultText}
        onPress={() => onChangePage(targetPage)}
        iconStyle={targetPage < page && styles.mirrored}
        style={[
          styles.arrow,
          targetPage < page ? styles.left : styles.right,
          isActive && styles.visible,
        ]}
      />
    );
  return (
    <View
      onPointerEnter={() => setIsActive(true)}
      onPointerLeave={() => setIsActive(false)}
      onFocus={() => setIsActive(true)}
      onBlur={() => setIsActive(false)}
    >
      {children}
      {usesMouse && renderArrow('Previous', page - 1)}
      {usesMouse && renderArrow(strings.labels.next, page + 1)}
    </View>
  );
}

/**
 * The negative margin is half of 44, which centres an arrow of that height vertically.
 */
const useStyles = createStyles({
  arrow: {
    position: 'absolute',
    top: '50%',
    marginTop: -22,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
    opacity: 0,
  },
  visible: { opacity: 1 },
  left: { left: 8 },
  right: { right: 8 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
