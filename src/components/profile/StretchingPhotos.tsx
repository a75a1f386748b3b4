import { useRef, useState } from 'react';
import { View, type Animated } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { profilePictureHeight } from '@/resources/device';
import { CarouselArrows } from '../cards/carousel/CarouselArrows';
import { ProfileImageCarousel, type PagerHandle } from '../photoPager/ProfileImageCarousel';

type Props = {
  photos: readonly string[];
  /** Scroll offset of the page. Negative while it is pulled down. */
  scrollY: Animated.Value;
  /** Height in points by which the page's rounded top overlaps the photos. */
  overlap: number;
};

const MAX_PULL_DISTANCE = 150;

/** The member's photos at the top of the profile. They grow while the page is pulled down. */
export function StretchingPhotos({ photos, scrollY, overlap }: Props) {
  const styles = useStyles();
  const pager = useRef<PagerHandle>(null);
  const [page, setPage] = useState(0);
  const height = profilePictureHeight + overlap;
  const interpolatePull = (valueWhenPulled: number, valueAtRest: number) =>
    scrollY.interpolate({
      inputRange: [-MAX_PULL_DISTANCE, 0],
      outputRange: [valueWhenPulled, valueAtRest],
      extrapolate: 'clamp',
    });
  return (
    <View style={[styles.container, { height, marginBottom: -overlap }]}>
      <CarouselArrows
        page={page}
        pageCount={photos.length}
        onChangePage={(next) => pager.current?.scrollToPage(next)}
      >
        <ProfileImageCarousel
          ref={pager}
          showDots
          images={photos.length > 0 ? photos : [null]}
          height={interpolatePull(height + MAX_PULL_DISTANCE, height)}
          transform={[{ translateY: interpolatePull(50, 0) }, { scale: interpolatePull(1.5, 1) }]}
          onPageChange={setPage}
        />
      </CarouselArrows>
    </View>
  );
}

const useStyles = createStyles({
  // Photos that are taller than this container overflow at the top.
  container: { justifyContent: 'flex-end', backgroundColor: '$messagesChatBubbleUser' },
});
