/*
 * Puts a heading above a snapping carousel and turns each member into the card item that
 * FeedMembersCarouselItem expects. The same item comes back through onPress. Because of memo, the
 * carousel skips a render when the parent passes the same members, callback and style objects.
 */
import { memo } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { strings } from '@/resources/strings';
import { SnapCarousel } from '../cards/carousel/SnapCarousel';
import { QVText } from '../QVText';
import { FeedMembersCarouselItem, type MemberCard } from './FeedMembersCarouselItem';

type Props = {
  members: readonly MemberProfile[];
  onPress?: (item: MemberCard) => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * Leaves 40 of the screen's width for the neighbouring slides and the edges.
 */
const slideWidth = screenWidth - 40;

/** Carousel of suggested members. */
export const FeedMembersCarousel = memo(function FeedMembersCarousel({
  members,
  onPress,
  style,
}: Props) {
  const styles = useStyles();
  // Without members the heading goes too.
  if (members.length === 0) return null;
  // Keys follow the member's ID, since ProfileDetails keeps the age and diagnosis of its first
  // render. An empty ID counts as missing, and the index is the last resort.
  return (
    <View style={style}>
      <QVText role="heading" style={styles.heading}>
        {strings.feed.membersCarouselTitle}
      </QVText>
      <SnapCarousel
        label={strings.feed.membersCarouselTitle}
        data={members}
        keyExtractor={({ oauthId, id }, index) => oauthId || id || String(index)}
        renderSlide={(member) => (
          <FeedMembersCarouselItem
            item={{
              title: member.displayName,
              image: member.photos[0],
              link: member.oauthId,
              user: member,
            }}
            onPress={onPress}
            style={styles.slide}
          />
        )}
        slideWidth={slideWidth}
        gap={10}
      />
    </View>
  );
});

/**
 * The slide style is applied after the card's own, so its zero margin replaces the 18 there. On a
 * screen 360 wide the slide is 320, and the minimum height is 240 + 85 = 325.
 */
const useStyles = createStyles({
  heading: {
    marginBottom: 12,
    marginHorizontal: 16,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
  },
  slide: {
    // About the height of a card with all details. Cards with fewer details get the same height.
    minHeight: Math.round((slideWidth * 3) / 4) + 85,
    marginHorizontal: 0,
    paddingBottom: 16,
  },
});
