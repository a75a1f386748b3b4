import { View } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { convertToTimeString } from '@/lib/texts';
import { createStyles } from '@/resources/createStyles';
import { formatString, strings } from '@/resources/strings';
import { useAppSelector } from '@/store';

const useSecondsHeard = ({ link = '' }: DiscoverItem): number =>
  useAppSelector(({ discover }) => discover.podcasts.played[link]?.currentTime ?? 0);

/** The length of an episode, and once it was begun what is left of it. */
export function TimeLeft({ item }: { item: DiscoverItem }) {
  const heard = useSecondsHeard(item);
  const left = convertToTimeString(Math.max(0, Number(item.listeningTime) - heard));
  return heard > 0 ? item.time + formatString(strings.podcasts.remainingTime, left) : item.time;
}

/** Runs along the lower edge of an episode's row, as far as it was heard. */
export function ProgressBar({ item }: { item: DiscoverItem }) {
  const styles = useStyles();
  const length = Number(item.listeningTime) || 0;
  const part = useSecondsHeard(item) / length;
  const progress = length > 0 ? Math.min(100, Math.round(part * 100)) : 0;
  return progress > 0 && <View style={[styles.progress, { width: `${progress}%` }]} />;
}

const useStyles = createStyles({
  progress: { position: 'absolute', left: 0, bottom: 0, height: 2, backgroundColor: '$primary' },
});
