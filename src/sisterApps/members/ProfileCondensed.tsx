/*
 * Shows one match as a page as wide as the screen: the photo inside a ring fed with the days
 * remaining, a chat button overlapping the picture area, and the profile details below. It holds
 * no state; pressing the button hands the same member object back through onPressHello.
 */
import { Pressable, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MatchRing } from '@/components/members/MatchRing';
import { ProfileDetails } from '@/components/members/ProfileDetails';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { MatchedMember } from '@/store';

type Props = {
  user: MatchedMember;
  /**
   * Without this callback the button is still shown, but pressing it does nothing.
   */
  onPressHello?: (user: MatchedMember) => void;
};

/** One matched member in the carousel. */
export function ProfileCondensed({ user, onPressHello }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <View style={styles.pictures}>
        <MatchRing daysLeft={user.matchDaysRemaining} size={134} thickness={2}>
          <AvatarImage source={user.photos[0]} style={styles.photo} />
        </MatchRing>
        <Pressable
          role="button"
          aria-label={strings.profile.sayHello}
          onPress={() => onPressHello?.(user)}
          style={({ pressed }) => [styles.chat, pressed && styles.pressed]}
        >
          <Image source={images.profile.chatIcon} style={styles.icon} />
        </Pressable>
      </View>
      <ProfileDetails user={user} />
    </View>
  );
}

/**
 * The chat button is positioned against the pictures box, not the card, so it stays at that box's
 * lower right corner. Its radius of 29 is half of the 58 wide icon, which makes it a circle.
 */
const useStyles = createStyles({
  card: { width: screenWidth, paddingHorizontal: 48 },
  pictures: {
    width: 166,
    height: 140,
    marginBottom: 12,
    alignSelf: 'center',
    alignItems: 'center',
  },
  photo: { width: 126, height: 126 },
  chat: { position: 'absolute', right: 0, bottom: 0, borderRadius: 29 },
  pressed: { transform: [{ scale: 0.95 }] },
  icon: { width: 58, height: 58 },
});
