/*
 * Lays the matches out in a scrolling row and passes presses through, leaving it to ExpiringMatch
 * to drop expired ones.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { MatchedMember } from '@/store';
import { ExpiringMatch } from './ExpiringMatch';

type Props = {
  matches: readonly MatchedMember[];
  onPressMatch?: (match: MatchedMember) => void;
};

/** Horizontal list of recent matches. */
export const MatchesCarousel = ({ matches, onPressMatch }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={styles.content}
  >
    {matches.map((match, index) => (
      <ExpiringMatch key={match.oauthId ?? index} match={match} onPress={onPressMatch} />
    ))}
  </ScrollView>
);

/**
 * The gap lies between rendered entries, so an expired match leaves no hole.
 */
const styles = StyleSheet.create({ content: { gap: 16, paddingHorizontal: 16 } });
