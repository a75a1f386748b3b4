import type { ReactNode, Ref } from 'react';
import { FlatList } from 'react-native';
import { ExpertQA } from '@/components/ads/ExpertQA';
import { RowLine } from '@/components/RowLine';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { testIds } from '@/resources/testIds';
import type { GroupChannel, UserState } from '@/store';
import { MessagesListRow } from './MessagesListRow';

interface Props {
  ref: Ref<FlatList<GroupChannel>>;
  conversations: GroupChannel[];
  user: UserState;
  header: React.ReactElement;
  /** Shown instead of the conversations if there are none. */
  empty: ReactNode;
  /** Whether ads may load: only after the member has opened the screen. */
  showAds: boolean;
  adExclusionValues: readonly string[];
  onAddAdExclusion: (value: string) => void;
  refreshing: boolean;
  onRefresh: () => void;
  /** Called to open a conversation. */
  onPressMessage: (channel: GroupChannel) => void;
  /** Called to delete a conversation. */
  onPressDeleteMessage: (channel: GroupChannel) => void;
}

/** List of the member's conversations. */
export function MessagesList({
  ref,
  conversations,
  user,
  header,
  empty,
  showAds,
  adExclusionValues,
  onAddAdExclusion,
  refreshing,
  onRefresh,
  onPressMessage,
  onPressDeleteMessage,
}: Props) {
  const styles = useStyles();
  const { $refreshControl } = useStyleVariables();
  /**
   * Whether there is an ad below the second conversation. `initialMessageCount` is the number of conversations when they were first
   * loaded, so the ad doesn't appear just because a second conversation is added.
   */
  const hasAd = showAds && (user.initialMessageCount ?? 0) >= 2;
  return (
    <FlatList
      ref={ref}
      testID={testIds.MESSAGES_CONTAINER_19}
      data={conversations}
      keyExtractor={({ url }) => url}
      renderItem={({ item, index }) => (
        <>
          <ErrorBoundary place="conversations" row={item}>
            <MessagesListRow
              channel={item}
              user={user}
              onPressRow={onPressMessage}
              onDelete={onPressDeleteMessage}
            />
          </ErrorBoundary>
          {index === 1 && hasAd && (
            <ExpertQA
              show={user.auth.showAds}
              customTargeting={adExclusionValues}
              addAdExclusion={onAddAdExclusion}
            />
          )}
        </>
      )}
      ItemSeparatorComponent={RowLine}
      ListHeaderComponent={header}
      ListEmptyComponent={<>{empty}</>}
      refreshControl={
        <RefreshControl refreshing={refreshing} tintColor={$refreshControl} onRefresh={onRefresh} />
      }
      style={styles.list}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
});
