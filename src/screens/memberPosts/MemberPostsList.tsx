import { useEffect, useState } from 'react';
import { PagedList } from '@/components/feeds/PagedList';
import { NotFoundPage } from '@/components/states/PageNotice';
import { useModerationLists } from '@/components/posts/useModerationLists';
import { strings } from '@/resources/strings';
import { isBlocked } from '@/services/members/isBlocked';
import { goBackOr } from '@/services/navigation/goBackOr';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useCloseWhen } from '@/services/navigation/useCloseWhen';
import { useAppSelector } from '@/store';
import { MemberPostCard } from './MemberPostCard';
import { MemberPostsEmpty } from './MemberPostsEmpty';
import { createPostActions } from './postActions';
import { useMemberPosts } from './useMemberPosts';

/** All posts of a member in groups. */
export function MemberPostsList({ navigation, route: { params } }: ScreenProps<'MemberPostsList'>) {
  // After a browser reload, the name is missing.
  const { userId = '', displayName = 'This member' } = (params ?? {}) as Partial<
    Record<string, string>
  >;
  const myId = useAppSelector(({ user }) => user.oauthId);
  const { list, reloadOnReturn } = useMemberPosts(userId);
  const [actions] = useState(() =>
    createPostActions({
      goBack: () => goBackOr('Main', navigation),
      reloadOnReturn,
      isMine: userId === myId,
    }),
  );

  useEffect(() => {
    if (!userId) actions.returnToProfile();
  }, [userId, actions]);
  // If the member gets blocked while this page is open, it closes, like their profile. If they were blocked before, it opens with a
  // notice.
  const moderationLists = useModerationLists();
  useCloseWhen(moderationLists.blockedUserIds.includes(userId));
  if (!userId) return null;
  if (isBlocked(userId, moderationLists))
    return (
      <NotFoundPage text={strings.errors.profileIsHidden} onGoBack={actions.returnToProfile} />
    );

  return (
    <PagedList
      {...list}
      keyExtractor={({ post }) => post.id}
      renderRow={(row) => <MemberPostCard {...row} actions={actions} />}
      empty={<MemberPostsEmpty username={displayName} />}
      onEndReachedThreshold={0.5}
    />
  );
}
