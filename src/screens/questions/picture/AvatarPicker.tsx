import { Image, type ImageProps } from '@/platform/Image';
import { useRef, useState } from 'react';
import { Pressable, View } from 'react-native';
import {
  ProfileImageCarousel,
  type PagerHandle,
} from '@/components/photoPager/ProfileImageCarousel';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

type Props = {
  avatars: readonly string[];
  onChange: (avatar: string) => void;
  onPress: () => void;
};

const SIZE = 200;

/** The avatars one by one, with an arrow to either side. */
export function AvatarPicker({ avatars, onChange, onPress }: Props) {
  const styles = useStyles();
  const { $primary, $lightGray } = useStyleVariables();
  const pager = useRef<PagerHandle>(null);
  const [page, setPage] = useState(0);

  const showPage = (next: number) => {
    setPage(next);
    onChange(avatars[next] ?? '');
  };
  const arrow = (label: string, icon: ImageProps['source'], next: number) => {
    const isActive = avatars[next] !== undefined;
    return (
      <Pressable
        role="button"
        aria-label={label}
        disabled={!isActive}
        onPress={() => pager.current?.scrollToPage(next)}
        style={({ pressed }) => [styles.arrow, pressed && styles.pressed]}
      >
        <Image
          source={icon}
          tintColor={isActive ? $primary : $lightGray}
          contentFit="contain"
          style={styles.icon}
        />
      </Pressable>
    );
  };
  return (
    <View style={styles.row}>
      {arrow('Previous picture', images.buttons.pagingArrowLeft, page - 1)}
      <View style={styles.frame}>
        <ProfileImageCarousel
          ref={pager}
          images={avatars}
          imageWidth={SIZE}
          height={SIZE}
          onPageChange={showPage}
          onPress={onPress}
        />
      </View>
      {arrow('Next picture', images.buttons.pagingArrowRight, page + 1)}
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
  arrow: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 17, height: 30 },
});
