import { FeedActivityCard, type FeedActivityCardProps } from './FeedActivityCard';

type Props = Omit<FeedActivityCardProps, 'homeOrForum' | 'feedOrThread' | 'showReactionsActionBar'>;

/** A post in a list that mixes the posts of all groups. */
export const FeedActivityCardWithReactions = (props: Props) => (
  <FeedActivityCard {...props} homeOrForum="home" feedOrThread="feed" showReactionsActionBar />
);
