import { useState, type ComponentProps } from 'react';
import { FlatList, View, type FlatListProps } from 'react-native';
import { MR } from '@/components/ads/MR';
import { DiscoverBasicRow } from '@/components/cards/DiscoverBasicRow';
import { QVConfig } from '@/config/QVConfig';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { useImpressions } from '@/services/analytics/useImpressions';
import { goTo } from '@/services/navigation/goTo';
import { useMember } from '@/store';

const { ARTICLE_TYPE, PODCAST_TYPE, STREAM_ARTICLE, STREAM_PODCAST } = constants;

/** Stands before the third row. */
const ad = { type: 'ad', date: '', time: '' } satisfies DiscoverItem;
const withAd = (items: readonly DiscoverItem[]): readonly DiscoverItem[] =>
  items.length > 2 ? [...items.slice(0, 2), ad, ...items.slice(2)] : items;

const names: Partial<Record<string, string>> = {
  [PODCAST_TYPE]: STREAM_PODCAST,
  [ARTICLE_TYPE]: STREAM_ARTICLE,
};
/** What the feed analytics call it. */
const nameOf = ({ type = '', id }: DiscoverItem): string | undefined =>
  names[type] && `${names[type]}:${id}`;

function Ad({ isVisible }: { isVisible: boolean }) {
  const styles = useStyles();
  const user = useMember('auth', 'diseaseTypeCode', 'isAutoLoggedIn', 'severity');
  return (
    <MR
      adUnitID={`${QVConfig.get('adUnitID')}/${constants.AD_UNIT_ID_DISCOVER}`}
      user={user}
      isVisible={isVisible}
      onShowAdPolicies={() => goTo('WebBrowser', constants.AD_POLICY_PROPS)}
      style={styles.ad}
    />
  );
}

interface Props extends Pick<
  FlatListProps<DiscoverItem>,
  'ListHeaderComponent' | 'ListEmptyComponent' | 'refreshControl'
> {
  items: readonly DiscoverItem[];
  onPress: ComponentProps<typeof DiscoverBasicRow>['onPress'];
  /** Told of each item once, until the member has been elsewhere. */
  onSeen?: (item: DiscoverItem) => void;
  /** Which of its options the rows have. */
  row?: Omit<ComponentProps<typeof DiscoverBasicRow>, 'item' | 'onPress'>;
  isAdVisible?: boolean;
}

/** Articles and podcasts, one below the other, with an ad among them. */
export function DiscoverList({ items, onPress, onSeen, row, isAdVisible = false, ...list }: Props) {
  const styles = useStyles();
  const see = useImpressions();
  const [onViewableItemsChanged] = useState(
    (): FlatListProps<DiscoverItem>['onViewableItemsChanged'] =>
      ({ viewableItems }) => {
        for (const { item } of viewableItems) {
          const name = nameOf(item);
          if (!item.id || (name && see([name]).length === 0)) continue;
          onSeen?.(item);
        }
      },
  );
  return (
    <FlatList
      {...list}
      data={withAd(items)}
      keyExtractor={({ id }, index) => id ?? String(index)}
      renderItem={({ item }) =>
        item === ad ? (
          <Ad isVisible={isAdVisible} />
        ) : (
          <DiscoverBasicRow item={item} onPress={onPress} {...row} />
        )
      }
      ItemSeparatorComponent={() => <View style={styles.separator} />}
      onViewableItemsChanged={onViewableItemsChanged}
      viewabilityConfig={constants.VIEWABILITY_CONFIG}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  content: { paddingBottom: 24 },
  separator: { height: 1, marginLeft: 16, backgroundColor: '$separator' },
  ad: { marginVertical: 16 },
});
