/*
 * Shows the member from the store and reloads that profile on each focus, on a refresh event and
 * on retry. The page renders from the store, not from the result of the request, so local state
 * only records whether the latest load failed. Views are tracked on mount and again for certain
 * links, separately from the reloads.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { ProfileScreen } from '@/components/profile/ProfileScreen';
import { ProfileSkeleton } from '@/components/profile/ProfileSkeleton';
import { useProfileExtras } from '@/components/profile/useProfileExtras';
import { FailedPage } from '@/components/states/PageNotice';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';
import { openMoreInfo } from '@/services/questions/openMoreInfo';
import { useActions, useAppSelector } from '@/store';
import { trackEdits, type PreviousAnswers } from './trackEdits';

/** Links to pages that open on top of this one. Opening them counts as a view of this page as well. */
const linksThroughProfile = [
  appEvents.EDIT_PROFILE,
  appEvents.SETTINGS,
  appEvents.PROFILE_MORE_INFO_RELATIONSHIP,
].map((link) => link.split('/')[0]);

function trackView(): void {
  trackScreen(analyticsEvents.YOUR_PROFILE_SCREEN);
  QVAnalytics.event(analyticsEvents.PROFILE.VIEWED);
}

/** The signed-in member's own profile. */
export function YourProfileContainerWrapper() {
  const styles = useStyles();
  const { fetchMyProfile } = useActions();
  const me = useAppSelector(({ user }) => user);
  // Called even while the id is still missing, because hooks must run in the same order on every
  // render and so can't follow the early return below.
  const extras = useProfileExtras(me.id);
  const [hasFailed, setHasFailed] = useState(false);

  /** Reloads the profile. If that fails, the current one stays visible. */
  const refresh = useCallback(
    async (previousAnswers?: PreviousAnswers) => {
      // Clearing the flag first brings the skeleton back during a retry.
      setHasFailed(false);
      try {
        const profile = await fetchMyProfile();
        // Edits are tracked only after the reload has succeeded, because `trackEdits` compares the
        // old answers with what the store holds at that moment. Reloads on focus or retry pass no
        // old answers and track nothing.
        if (profile && previousAnswers) trackEdits(previousAnswers);
      } catch (failure) {
        console.log('ERROR getUserProfile', failure);
        setHasFailed(true);
      }
    },
    [fetchMyProfile],
  );
  // The inner function drops the promise, since a focus effect may only return a cleanup function
  // or nothing.
  useFocusEffect(useCallback(() => void refresh(), [refresh]));
  useEffect(trackView, []);
  useAppEvent('APP_EVENT', ({ link = '', payload }) => {
    if (link === appEvents.REFRESH_YOUR_PROFILE) {
      // The payload is optional; without `userBeforeEditing` this is a plain reload.
      void refresh(
        (payload as { userBeforeEditing?: PreviousAnswers } | undefined)?.userBeforeEditing,
      );
    } else if (linksThroughProfile.includes(link.split('/')[0])) trackView();
  });

  // The failure flag is read only here, so a member who already has an id keeps seeing their
  // profile.
  if (!me.id) {
    return (
      <View style={styles.page}>
        {hasFailed ? <FailedPage onRetry={() => void refresh()} /> : <ProfileSkeleton />}
      </View>
    );
  }
  return (
    <ProfileScreen
      {...extras}
      isMyProfile
      user={me}
      loggedInUser={me}
      onPressEdit={() => goTo('EditProfileModal')}
      onPressMoreInfo={openMoreInfo}
      onShowAdPolicies={() => goTo('WebBrowser', constants.AD_POLICY_PROPS)}
    />
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
