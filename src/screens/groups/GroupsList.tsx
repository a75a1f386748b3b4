/*
 * Renders the groups that activeForums keeps as a scrollable list with pull-to-refresh, a
 * guidelines header and a line between rows. The caller owns the data and the refreshing flag, and
 * presses go back to it through callbacks. Only the handler for visible groups is kept in the
 * component, fixed at the first render.
 */
import { useState, type ReactNode, type Ref } from 'react';
import { FlatList, type FlatListProps } from 'react-native';
import { GroupsListRow } from '@/components/groups/GroupsListRow';
import { RowLine } from '@/components/RowLine';
import { CommunityGuidelines } from '@/components/text/CommunityGuidelines';
import { activeForums } from '@/lib/groupRules';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import type { GroupRecord } from '@/store';

interface Props {
  ref: Ref<FlatList<GroupRecord>>;
  /**
   * May include archived groups. The list filters them out, so `empty` also appears when nothing
   * but archived groups is passed.
   */
  groups: readonly GroupRecord[];
  /** Shown when there are no groups. */
  empty: ReactNode;
  refreshing: boolean;
  onRefresh: () => void;
  onPressGroup: (group: GroupRecord) => void;
  onPressLearnMore: (url: string, title: string) => void;
  /** Called with the feed ids of the visible groups. Later changes of this prop are ignored: FlatList doesn't support them. */
  onGroupsVisible: (feedIds: readonly string[]) => void;
}

/** List of the active groups, with a link to the community guidelines. */
export function GroupsList({
  ref,
  groups,
  empty,
  refreshing,
  onRefresh,
  onPressGroup,
  onPressLearnMore,
  onGroupsVisible,
}: Props) {
  const styles = useStyles();
  const { $refreshControl } = useStyleVariables();
  // React runs the outer function once and keeps the handler it returns, because FlatList throws
  // if this prop changes between renders. Visible groups with the ids 'a' and 'b' are reported as
  // two strings, each made of STREAM_GROUP, a colon and the id.
  const [onViewableItemsChanged] = useState(
    (): FlatListProps<GroupRecord>['onViewableItemsChanged'] =>
      ({ viewableItems }) =>
        onGroupsVisible(viewableItems.map(({ item }) => `${constants.STREAM_GROUP}:${item.id}`)),
  );
  return (
    <FlatList
      ref={ref}
      data={activeForums(groups)} // without archived groups
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <GroupsListRow channel={item} onPressGroup={onPressGroup} />}
      ItemSeparatorComponent={RowLine}
      ListHeaderComponent={
        <CommunityGuidelines onPressLearnMore={onPressLearnMore} style={styles.guidelines} />
      }
      ListEmptyComponent={<>{empty}</>}
      onViewableItemsChanged={onViewableItemsChanged}
      viewabilityConfig={constants.VIEWABILITY_CONFIG}
      refreshControl={
        <RefreshControl refreshing={refreshing} tintColor={$refreshControl} onRefresh={onRefresh} />
      }
      style={styles.list}
    />
  );
}

/**
 * FlatList puts separators only between rows, so the header needs a bottom border of its own.
 */
const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  guidelines: { borderBottomWidth: 1, borderColor: '$separator' },
});
