/*
 * Provides the carousel pages shown in place of, or ahead of, matches. One private component does
 * the layout of picture, heading and text, and the exported ones only choose its content. None of
 * them has a button or state, so any action has to be offered by whatever renders them.
 */
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image, type ImageProps } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

/**
 * Set isRound only for square pictures, as it clips the picture's box to a circle.
 */
type Props = { image: ImageProps['source']; isRound?: boolean; title: string; text: string };

/** Card in the match carousel that explains why there is no match. */
function StateCard({ image, isRound = false, title, text }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <Image
        source={image}
        contentFit="contain"
        style={[styles.picture, isRound && styles.round]}
      />
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      <QVText style={styles.text}>{text}</QVText>
    </View>
  );
}

const { graphics, profile } = images;
const texts = strings.emptyState;

/**
 * Unlike the other cards, this one takes its text from the caller; just the picture and title are
 * fixed.
 */
export const DailyMatchOff = ({ text }: { text: string }) => (
  <StateCard image={graphics.dailyMatchOff} title={texts.dailyMatchOffTitle} text={text} />
);

export const MatchPaused = () => (
  <StateCard
    image={graphics.matchPaused}
    title={texts.matchPausedTitle}
    text={texts.matchPausedText}
  />
);

export const NoMatchCard = () => (
  <StateCard
    image={graphics.noMatchCard}
    title={texts.noMatchCardTitle}
    text={texts.noMatchCardText}
  />
);

/**
 * Shares its picture with the card for switched-off matches, so replacing that graphic changes
 * both.
 */
export const UnverifiedUser = () => (
  <StateCard
    image={graphics.dailyMatchOff}
    title={texts.verifyToGetMatchesTitle}
    text={texts.verifyToGetMatchesText}
  />
);

export const IncompleteProfile = () => (
  <StateCard
    image={profile.completeProfile}
    isRound
    title={texts.completeYourProfileTitle}
    text={texts.completeYourProfileText}
  />
);

/**
 * Each card is as wide as the screen to fill one carousel page. The radius of 70 is half of the
 * picture's 140, so change both together to keep a round picture round.
 */
const useStyles = createStyles({
  card: { width: screenWidth, alignItems: 'center', paddingHorizontal: 32, paddingVertical: 8 },
  picture: { width: 140, height: 140, marginBottom: 16 },
  round: { borderRadius: 70 },
  title: {
    marginBottom: 8,
    fontFamily: '$fontTitle',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
