import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { PagedList } from '@/components/feeds/PagedList';
import { useMemberLists } from '@/components/posts/useMemberLists';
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
  const { userId = '', displayName = '' } = (params ?? {}) as Partial<Record<string, string>>;
  const myId = useAppSelector(({ user }) => user.oauthId);
  const { list, willOpenThread } = useMemberPosts(userId);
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

  return (
    <PagedList
      {...list}
      keyOf={({ post }) => post.id}
      renderRow={(row) => <MemberPostCard {...row} actions={actions} />}
      empty={<MemberPostsEmpty username={displayName} />}
      onEndReachedThreshold={0.5}
    />
  );
}
