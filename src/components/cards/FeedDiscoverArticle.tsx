/*
 * Turns a moderator post into a card with a heading: getRecommendedArticle converts the post, and
 * DiscoverLargeRow shows the result. The press handlers receive the converted article, which
 * carries the post in its activity field.
 */
import { memo } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { DiscoverLargeRow } from './DiscoverLargeRow';
import {
  getRecommendedArticle,
  type OnLongPressArticle,
  type ModeratorPost,
  type OnPressArticle,
} from './feedArticle';

type Props = {
  activity: ModeratorPost;
  onPress?: OnPressArticle;
  onLongPress?: OnLongPressArticle;
  style?: StyleProp<ViewStyle>;
};

/** Article or podcast recommended by the team. */
export const FeedDiscoverArticle = memo(function FeedDiscoverArticle({
  activity,
  onPress,
  onLongPress,
  style,
}: Props) {
  const styles = useStyles();
  const article = getRecommendedArticle(activity);
  // A post without Open Graph data renders nothing, not even the heading. Hooks must stay above
  // this return, because React needs them to run in the same order on each render.
  if (!article) return null;
  return (
    <View style={[styles.card, style]}>
      <QVText role="heading" style={styles.heading}>
        {strings.feed.recommendedContentIn}
      </QVText>
      <DiscoverLargeRow
        item={article}
        onPress={onPress}
        onLongPress={onLongPress}
        style={styles.row}
      />
    </View>
  );
});

/**
 * The row's margin replaces the 18 points of DiscoverLargeRow, to line up with the heading.
 */
const useStyles = createStyles({
  card: { paddingVertical: 16 },
  heading: {
    marginHorizontal: 16,
    marginBottom: 12,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
  },
  row: { marginHorizontal: 16 },
});
