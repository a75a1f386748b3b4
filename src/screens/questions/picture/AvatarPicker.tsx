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
      <IconButton
        label={label}
        icon={icon}
        size={30}
        tintColor={isActive ? $primary : $lightGray}
        disabled={!isActive}
        onPress={() => pager.current?.scrollToPage(next)}
      />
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
});
