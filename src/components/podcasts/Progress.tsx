/*
 * Shows how far an episode was played, as text and as a bar. Both components read the played
 * seconds from the store by the episode's link, so they update together when that position
 * changes. An episode without a stored position counts as not started: its plain duration, and no
 * bar.
 */
import { View } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { convertToTimeString } from '@/lib/texts';
import { createStyles } from '@/resources/createStyles';
import { formatString, strings } from '@/resources/strings';
import { useAppSelector } from '@/store';

const usePlayedSeconds = ({ link = '' }: DiscoverItem): number =>
  useAppSelector(({ discover }) => discover.podcasts.played[link]?.currentTime ?? 0);

/** Duration of an episode. Once it was started, also shows the remaining time. */
export function TimeLeft({ item }: { item: DiscoverItem }) {
  const playedSeconds = usePlayedSeconds(item);
  // A position beyond the stated duration gives 0 instead of a negative time.
  const remainingTime = convertToTimeString(
    Math.max(0, Number(item.listeningTime) - playedSeconds),
  );
  return playedSeconds > 0
    ? item.time + formatString(strings.podcasts.remainingTime, remainingTime)
    : item.time;
}

/** Progress bar at the bottom edge of an episode's row. */
export function ProgressBar({ item }: { item: DiscoverItem }) {
  const styles = useStyles();
  // A missing or unreadable duration becomes 0, which means no bar.
  const durationSeconds = Number(item.listeningTime) || 0;
  const playedFraction = usePlayedSeconds(item) / durationSeconds;
  // The duration is checked first, because the division above gives no usable number for 0. 90 of
  // 1800 seconds make 5, while 5 of 1800 round to 0 and show nothing yet.
  const progress = durationSeconds > 0 ? Math.min(100, Math.round(playedFraction * 100)) : 0;
  return progress > 0 && <View style={[styles.progress, { width: `${progress}%` }]} />;
}

const useStyles = createStyles({
  progress: { position: 'absolute', left: 0, bottom: 0, height: 2, backgroundColor: '$primary' },
});
