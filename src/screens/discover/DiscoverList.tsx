/*
 * Renders discover items in a `FlatList`, puts an ad among them and reports the items that become
 * visible. The ad travels through the list as an ordinary item: `renderItem` recognizes it by
 * reference, and the tracking skips it because it has no id. Visible items with a stream id go
 * through `addImpressions` first, and `onSeen` is called only if that returns something new.
 */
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
import { useBottomInset } from '@/services/navigation/useBottomInset';
import { useMember } from '@/store';

const { ARTICLE_TYPE, PODCAST_TYPE, STREAM_ARTICLE, STREAM_PODCAST } = constants;

/** Placeholder for the ad, which is the third row. */
const ad = { type: 'ad', date: '', time: '' } satisfies DiscoverItem;
/**
 * Lists of up to two items are returned unchanged, without an ad. For the items a, b and c, the
 * result is a, b, ad, c. The given array isn't modified, which matters because it may belong to
 * the store.
 */
const withAd = (items: readonly DiscoverItem[]): readonly DiscoverItem[] =>
  items.length > 2 ? [...items.slice(0, 2), ad, ...items.slice(2)] : items;

/**
 * Types that aren't listed here have no stream id, so `getStreamId` returns undefined for them. A
 * podcast with the id 7 gets the podcast stream's name followed by ':7'.
 */
const streamTypes: Partial<Record<string, string>> = {
  [PODCAST_TYPE]: STREAM_PODCAST,
  [ARTICLE_TYPE]: STREAM_ARTICLE,
};
/** Returns the item's id in feed analytics. */
const getStreamId = ({ type = '', id }: DiscoverItem): string | undefined =>
  streamTypes[type] && `${streamTypes[type]}:${id}`;

/**
 * As a component of its own, it calls `useMember` only where an ad row is rendered, not in lists
 * that are too short for one.
 */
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
  /** Called when an item becomes visible: once for each item, until the member leaves the page. */
  onSeen?: (item: DiscoverItem) => void;
  /** Additional props of the rows. */
  rowProps?: Omit<ComponentProps<typeof DiscoverBasicRow>, 'item' | 'onPress'>;
  /** Whether to track the ad as viewed when it has loaded. */
  isAdVisible?: boolean;
}

/** List of articles and podcasts with an ad. */
export function DiscoverList({
  items,
  onPress,
  onSeen,
  rowProps,
  isAdVisible = false,
  ...list
}: Props) {
  const styles = useStyles();
  const bottomInset = useBottomInset();
  const addImpressions = useImpressions();
  // `FlatList` doesn't support changing this handler after mounting, so the state initializer
  // creates it once. It therefore keeps the `onSeen` of the first render: pass a function that
  // doesn't depend on values that change later.
  const [onViewableItemsChanged] = useState(
    (): FlatListProps<DiscoverItem>['onViewableItemsChanged'] =>
      ({ viewableItems }) => {
        for (const { item } of viewableItems) {
          const streamId = getStreamId(item);
          // Skip the ad, and items that were already seen.
          if (!item.id || (streamId && addImpressions([streamId]).length === 0)) continue;
          onSeen?.(item);
        }
      },
  );
  // `list` is spread first, so it can't replace the data or handlers below. The ad has no id and
  // is keyed by its index, '2'. The bottom padding is at least 24: an inset of 34 gives 34, an
  // inset of 0 gives 24.
  return (
    <FlatList
      {...list}
      data={withAd(items)}
      keyExtractor={({ id }, index) => id ?? String(index)}
      renderItem={({ item }) =>
        item === ad ? (
          <Ad isVisible={isAdVisible} />
        ) : (
          <DiscoverBasicRow item={item} onPress={onPress} {...rowProps} />
        )
      }
      ItemSeparatorComponent={() => <View style={styles.separator} />}
      onViewableItemsChanged={onViewableItemsChanged}
      viewabilityConfig={constants.VIEWABILITY_CONFIG}
      style={styles.list}
      contentContainerStyle={{ paddingBottom: Math.max(24, bottomInset) }}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  separator: { height: 1, marginLeft: 16, backgroundColor: '$separator' },
  ad: { marginVertical: 16 },
});
