import { memo } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { DiscoverLargeRow } from './DiscoverLargeRow';
import {
  articleOf,
  type LongPressArticle,
  type ModeratorPost,
  type PressArticle,
} from './feedArticle';

type Props = {
  activity: ModeratorPost;
  onPress?: PressArticle;
  onLongPress?: LongPressArticle;
  style?: StyleProp<ViewStyle>;
};

/** An article or podcast that the team recommends. */
export const FeedDiscoverArticle = memo(function FeedDiscoverArticle({
  activity,
  onPress,
  onLongPress,
  style,
}: Props) {
  const styles = useStyles();
  const article = articleOf(activity);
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
