/*
 * Shows pictures in a pager between two arrows and tells the parent which one is visible. The
 * arrows only scroll the pager; the carousel's page change then updates `page` and calls
 * `onChange`, so arrows and carousel share one path.
 */
import type { ImageProps } from '@/platform/Image';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import {
  ProfileImageCarousel,
  type PagerHandle,
} from '@/components/photoPager/ProfileImageCarousel';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

type Props = {
  /** Avatars, and the member's own photo if they have chosen one. */
  pictures: readonly string[];
  onChange: (picture: string) => void;
  onPress: () => void;
};

/**
 * `frame` repeats this size and clips what lies outside, so both must change together.
 */
const SIZE = 200;

/** Shows one picture at a time, with an arrow on each side. */
export function AvatarPicker({ pictures, onChange, onPress }: Props) {
  const styles = useStyles();
  const { $primary, $lightGray } = useStyleVariables();
  const pager = useRef<PagerHandle>(null);
  // Isn't reset when `pictures` changes; the parent has to give the picker a new key to start at
  // the first one again.
  const [page, setPage] = useState(0);

  const showPage = (newPage: number) => {
    setPage(newPage);
    onChange(pictures[newPage] ?? '');
  };
  const renderArrow = (label: string, icon: ImageProps['source'], targetPage: number) => {
    // Covers both ends: on page 0 the left target is -1, and with three pictures the right target
    // of page 2 is 3. Both give undefined.
    const isEnabled = pictures[targetPage] !== undefined;
    return (
      <IconButton
        label={label}
        icon={icon}
        size={30}
        tintColor={isEnabled ? $primary : $lightGray}
        disabled={!isEnabled}
        onPress={() => pager.current?.scrollToPage(targetPage)}
      />
    );
  };
  return (
    <View style={styles.row}>
      {renderArrow('Previous picture', images.buttons.pagingArrowLeft, page - 1)}
      <View style={styles.frame}>
        <ProfileImageCarousel
          ref={pager}
          images={pictures}
          imageWidth={SIZE}
          height={SIZE}
          onPageChange={showPage}
          onPress={onPress}
        />
      </View>
      {renderArrow('Next picture', images.buttons.pagingArrowRight, page + 1)}
    </View>
  );
}

const useStyles = createStyles({
  row: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
  },
  frame: { width: 200, height: 200, borderRadius: 6, overflow: 'hidden' },
});
