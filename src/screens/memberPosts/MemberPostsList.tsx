import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import { FeedMore } from '@/components/feeds/states/FeedMore';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { useMemberLists } from '@/components/posts/useMemberLists';
import { FailedPage } from '@/components/states/PageNotice';
import { createStyles } from '@/resources/createStyles';
import { isBlocked } from '@/services/members/isBlocked';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useAppSelector } from '@/store';
import { MemberPostCard } from './MemberPostCard';
import { MemberPostsEmpty } from './MemberPostsEmpty';
import { createPostActions } from './postActions';
import { useMemberPosts } from './useMemberPosts';

/** All that one member has posted in groups. */
export function MemberPostsList({ navigation, route: { params } }: ScreenProps<'MemberPostsList'>) {
  const styles = useStyles();
  const { userId = '', displayName = '' } = (params ?? {}) as Partial<Record<string, string>>;
  const myId = useAppSelector(({ user }) => user.oauthId);
  const { rows, status, hasMore, load, willOpenThread } = useMemberPosts(userId);
  const [actions] = useState(() =>
    createPostActions({
      goBack: () => (navigation.canGoBack() ? navigation.goBack() : goTo('Main')),
      willOpenThread,
      isMine: userId === myId,
    }),
  );

  // It closes as the member's profile does.
  const isHidden = isBlocked(userId, useMemberLists());
  const isClosed = !userId || isHidden;
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isClosed && isFocused) actions.pressAvatar();
  }, [isClosed, isFocused, actions]);
  if (isClosed) return null;

  if (rows.length === 0) {
    return (
      <View style={styles.page}>
        {status === 'failed' && <FailedPage onRetry={load} />}
        {status === 'ready' && <MemberPostsEmpty username={displayName} />}
        <QVActivityIndicator visible={status === 'loading'} />
      </View>
    );
  }
  return (
    <FlatList
      data={rows}
      keyExtractor={({ post }) => post.id}
      renderItem={({ item }) => <MemberPostCard {...item} actions={actions} />}
      onEndReachedThreshold={0.5}
      onEndReached={() => {
        if (status === 'ready') load();
      }}
      ListFooterComponent={
        hasMore ? (
          <FeedMore status={status === 'ready' ? 'idle' : status} onRetry={load} />
        ) : undefined
      }
      style={styles.page}
    />
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
