import { Image } from '@/platform/Image';
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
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
      <Pressable
        role="button"
        aria-label={label}
        onPress={() => onTurn(to)}
        style={({ pressed }) => [
          styles.arrow,
          to < page ? styles.left : styles.right,
          isNear && styles.shown,
          pressed && styles.pressed,
        ]}
      >
        <Image
          source={images.icons.arrowRight}
          tintColor={$defaultText}
          style={[styles.icon, to < page && styles.mirrored]}
        />
      </Pressable>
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
    width: 44,
    height: 44,
    marginTop: -22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
    opacity: 0,
  },
  shown: { opacity: 1 },
  pressed: { backgroundColor: '$grayLightBackground' },
  left: { left: 8 },
  right: { right: 8 },
  icon: { width: 20, height: 20 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
