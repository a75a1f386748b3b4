/*
 * Shows who liked an activity by reading the reactions feed whose id is the activity's id.
 * `NotificationFeed` requests its pages through `readLikesPage` and draws a `ReactionsListRow` for
 * a group, whose press leads to the member's profile. A failure reported by `StreamApp` opens an
 * alert that can refresh the list through its ref or leave the screen.
 */
import { useLayoutEffect, useRef } from 'react';
import { NotificationFeed, type NotificationFeedHandle } from '@/components/feeds/NotificationFeed';
import { StreamApp } from '@/components/feeds/StreamApp';
import { EmptyPage } from '@/components/states/PageNotice';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { readFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { ActivityGroup, FeedUser } from '@/services/feeds/types';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useAppSelector } from '@/store';
import { ReactionsListRow } from './ReactionsListRow';

const { errors, feed } = strings;
/**
 * Defined outside the component, so that the feed receives the same object on each render.
 */
const options = { limit: 100 };

/** Loads a page of likes. The feed also contains bookmarks, which are left out. */
const readLikesPage: ReadPage<ActivityGroup> = async (...request) => {
  // The filter runs after the page was read, and the page's other fields are passed on unchanged.
  // A page of 100 groups with 30 bookmarks yields 70 rows, and a page can even become empty
  // although the feed has more.
  const page = await readFeed<ActivityGroup>(...request);
  return { ...page, results: page.results.filter(({ verb }) => verb === 'love') };
};

/** List of members who liked a post, comment or reply. Blocked members are left out, although the service's count includes them. */
export function ReactionsListContainer({
  navigation,
  route,
}: ScreenProps<'ReactionsListContainer'>) {
  const styles = useStyles();
  const list = useRef<NotificationFeedHandle>(null);
  const token = useAppSelector(({ user }) => user.streamToken);
  const { activity, previousComponents = [] } = route.params;
  useLayoutEffect(() => navigation.setOptions({ title: feed.reactionsTitle }), [navigation]);

  // The ref is read when the member chooses to retry, not when the alert opens, and nothing
  // happens if the list is gone by then.
  const onFailure = () =>
    void QVAlerts.showAlertWithRetry(
      errors.bummerPageIsntLoading,
      errors.itsBeingShyTryAgain,
      () => list.current?.refresh(),
      navigation.goBack,
    );
  const openProfile = ({ id, data }: FeedUser) => {
    // Just an explicit `false` blocks the profile. Members without data or permissions can still
    // be opened.
    if (data?.permissions?.canOthersViewProfile === false) return;
    navigation.navigate('ProfileContainer', {
      userId: id,
      showMessageButton: true,
      previousComponents: [...previousComponents, constants.COMPONENT_REACTIONS_LIST],
    });
  };
  return (
    <StreamApp token={token} errorHandler={onFailure}>
      <NotificationFeed
        ref={list}
        feedGroup={constants.REACTIONS_FEED_GROUP_NAME}
        userId={activity.id}
        options={options}
        doFeedRequest={readLikesPage}
        Group={({ activityGroup }) => (
          <ReactionsListRow activityGroup={activityGroup} onPressUser={openProfile} />
        )}
        Empty={<EmptyPage text="There are no likes to show." />}
        flatListProps={{ keyboardShouldPersistTaps: 'handled', style: styles.list }}
      />
    </StreamApp>
  );
}

const useStyles = createStyles({ list: { flex: 1, backgroundColor: '$white' } });
