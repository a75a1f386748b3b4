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

/** Search result for a post. Looks like a post in the home feed, but without reaction buttons. */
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
