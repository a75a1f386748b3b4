import { useRef, useState } from 'react';
import { View, type Animated } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { profilePictureHeight } from '@/resources/device';
import { CarouselArrows } from '../cards/carousel/CarouselArrows';
import { ProfileImageCarousel, type PagerHandle } from '../photoPager/ProfileImageCarousel';

type Props = {
  photos: readonly string[];
  /** How far the page below has been scrolled; less than 0 while it is pulled down. */
  scrollY: Animated.Value;
  /** How much of the photos lies under the page, with its round corners. */
  overlap: number;
};

const LONGEST_PULL = 150;

/** The member's photos at the top of the profile. They grow as the page is pulled down. */
export function StretchingPhotos({ photos, scrollY, overlap }: Props) {
  const styles = useStyles();
  const pager = useRef<PagerHandle>(null);
  const [page, setPage] = useState(0);
  const height = profilePictureHeight + overlap;
  const whilePulled = (pulled: number, atRest: number) =>
    scrollY.interpolate({
      inputRange: [-LONGEST_PULL, 0],
      outputRange: [pulled, atRest],
      extrapolate: 'clamp',
    });
  return (
    <View style={[styles.place, { height, marginBottom: -overlap }]}>
      <CarouselArrows
        page={page}
        count={photos.length}
        onTurn={(next) => pager.current?.scrollToPage(next)}
      >
        <ProfileImageCarousel
          ref={pager}
          showDots
          images={photos.length > 0 ? photos : [null]}
          height={whilePulled(height + LONGEST_PULL, height)}
          transform={[{ translateY: whilePulled(50, 0) }, { scale: whilePulled(1.5, 1) }]}
          onPageChange={setPage}
        />
      </CarouselArrows>
    </View>
  );
}

const useStyles = createStyles({
  // What is taller than its place reaches out of it at the top.
  place: { justifyContent: 'flex-end', backgroundColor: '$messagesChatBubbleUser' },
});
