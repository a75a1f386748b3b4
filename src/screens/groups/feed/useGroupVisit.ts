import { useFocusEffect } from '@react-navigation/native';
import { isLiveChatOn } from 'quorvane-mendra-core';
import { useCallback, useEffect } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { getGroupFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { formatString } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { setFirstGroupNew } from '@/services/groups/refreshGroups';
import type { PartialGroup } from '@/services/navigation/routeParams';
import { appStore, member } from '@/services/session/appStore';
import { useActions } from '@/store';

const { VIEWING_CHANNEL, VIEWING_CHANNEL_APPTENTIVE } = analyticsEvents.GROUPS;

async function trackView(group: PartialGroup, previousScreen: string | undefined) {
  const { community, util } = appStore().getState();
  const view = {
    type: group.name,
    From: previousScreen,
    NewMsgTag: getGroupFromId(group.id, community.groups)?.hasNew,
    SortOrder: util.forumFeedSort,
  };
  const LiveStatus = await isLiveChatOn(QVConfig.get('appName')).then(
    ({ liveChatOn }) => liveChatOn,
    () => false,
  );
  QVAnalytics.event(VIEWING_CHANNEL, { ...view, LiveStatus });
  QVAnalytics.apptentiveEvent(formatString(VIEWING_CHANNEL_APPTENTIVE, group.name));
  QVAnalytics.trackStreamEngagement(VIEWING_CHANNEL, `${constants.STREAM_GROUP}:${group.id}`);
}

/** Tracks the visit of a group, and marks its posts as read. */
export function useGroupVisit(group: PartialGroup, previousScreen: string | undefined): void {
  const { setCurrentChatChannel, setMyForumActivities, updateGroupLastViewed } = useActions();
  useEffect(() => {
    async function startVisit() {
      void trackView(group, previousScreen); // must read `hasNew` before the visit resets it
      await updateGroupLastViewed(group.id);
      const [firstGroup] = appStore().getState().community.groups;
      if (firstGroup?.id === group.id) setFirstGroupNew(false);
      await setMyForumActivities(member().chatGroupActivities); // saves the times of all group visits at the back end
    }
    void startVisit();
    return () => void setCurrentChatChannel(null); // makes sure that no chat counts as open
    // oxlint-disable-next-line react/exhaustive-deps -- each visit is tracked once
  }, []);
  useFocusEffect(
    useCallback(
      () => () => void updateGroupLastViewed(group.id),
      [updateGroupLastViewed, group.id],
    ),
  );
}
