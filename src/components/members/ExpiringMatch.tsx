/*
 * Shows a match as a photo inside a countdown ring, with the name and the remaining days below.
 * The days are worked out from the match date on each render, capped, and passed on to the ring,
 * so ring and text agree.
 */
import { Pressable } from 'react-native';
import { matchDaysRemaining } from '@/lib/memberRecords';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { useLimitedFontScale } from '@/resources/device';
import type { MatchedMember } from '@/store';
import { AvatarImage } from '../images/AvatarImage';
import { QVText } from '../QVText';
import { MatchRing } from './MatchRing';

type Props = {
  match: MatchedMember;
  onPress?: (match: MatchedMember) => void;
};

/** Width of the ring, and of the name below it at the default font size. */
const SIZE = 76;
const maxFontScale = 1.5;

/** A match that hasn't expired yet, and the days that are left. Renders nothing for expired matches. */
export function ExpiringMatch({ match, onPress }: Props) {
  const styles = useStyles();
  // Just the entry widens with the font, up to 76 * 1.5 = 114, which leaves longer names some
  // room. The ring stays at 76.
  const width = SIZE * useLimitedFontScale(maxFontScale);
  // The cap keeps the text from promising more days than a match lasts.
  const daysLeft = Math.min(matchDaysRemaining(match.matchDate), constants.TOTAL_MATCH_DAYS);
  // Written as a negation so that NaN, from a date that can't be read, also renders nothing.
  if (!(daysLeft > 0)) return null;
  return (
    <Pressable role="button" onPress={() => onPress?.(match)} style={[styles.entry, { width }]}>
      <MatchRing daysLeft={daysLeft} size={SIZE} thickness={5}>
        <AvatarImage source={match.photos[0]} style={styles.photo} />
      </MatchRing>
      <QVText numberOfLines={1} maxFontSizeMultiplier={maxFontScale} style={styles.name}>
        {match.displayName}
      </QVText>
      <QVText maxFontSizeMultiplier={maxFontScale} style={styles.days}>
        {`${daysLeft} days`}
      </QVText>
    </Pressable>
  );
}

/**
 * The ring leaves 76 - 2 * 5 = 66 inside, so a photo of 60 has a gap of 3 all around. AvatarImage
 * derives its radius of 30 from this width.
 */
const useStyles = createStyles({
  entry: { alignItems: 'center' },
  photo: { width: 60, height: 60 },
  name: { marginTop: 6, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  days: {
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
});
