import { memo } from 'react';
import { View } from 'react-native';
import {
  FeedActivityCard,
  type FeedActivityCardProps,
} from '@/components/posts/card/FeedActivityCard';
import { createStyles } from '@/resources/createStyles';

export type SearchActivityCardProps = Omit<
  FeedActivityCardProps,
  'homeOrForum' | 'feedOrThread' | 'showReactionsActionBar'
>;

/** A post that was found. It reads as in the home feed, and leads to its thread for everything else. */
export const SearchActivityCard = memo(function SearchActivityCard(props: SearchActivityCardProps) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <FeedActivityCard
        {...props}
        homeOrForum="home"
        feedOrThread="feed"
        showReactionsActionBar={false}
      />
    </View>
  );
});

const useStyles = createStyles({ card: { marginBottom: 10 } });
