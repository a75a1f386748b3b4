/*
 * Renders a pressable card with a photo area on top and ProfileDetails, aligned left with the age
 * as a bare number, below. A press hands the whole item back to the caller.
 */
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { QVCachedImage } from '../images/QVCachedImage';
import { ProfileDetails } from './ProfileDetails';

/**
 * The card draws the image and the user. The title and link travel along for the press handler,
 * and the visible name comes from the user.
 */
export type MemberCard = {
  title?: string;
  image?: string;
  /** ID of the member, to open their profile. */
  link?: string;
  user: MemberProfile;
};

type Props = {
  item: MemberCard;
  onPress?: (item: MemberCard) => void;
  style?: StyleProp<ViewStyle>;
};

/** Card with a member's first photo and a few facts. */
export function FeedMembersCarouselItem({ item, onPress, style }: Props) {
  const styles = useStyles();
  return (
    <Pressable role="button" onPress={() => onPress?.(item)} style={[styles.card, style]}>
      <View style={styles.photo}>
        {item.image ? (
          <QVCachedImage
            source={{ uri: item.image }}
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            style={styles.fill}
          />
        ) : null}
      </View>
      <ProfileDetails user={item.user} abbreviatedAge alignment="left" />
    </Pressable>
  );
}

/**
 * The photo area has a fixed 16:9 height based on the screen, 180 for a width of 320. It keeps
 * that height and its loading colour without an image, so the details start at the same place on
 * each card.
 */
const useStyles = createStyles({
  card: { marginHorizontal: 18 },
  photo: {
    height: Math.round((screenWidth * 9) / 16),
    marginBottom: 10,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: '$imageLoading',
  },
  fill: { width: '100%', height: '100%' },
});
