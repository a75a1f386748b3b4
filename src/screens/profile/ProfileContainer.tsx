/*
 * Opens another member's profile from a navigation route. The outer component settles which member
 * id is meant, sets up the header and mirrors the id into the route parameters. The inner one,
 * keyed by that id, loads the record, reports the view to analytics and chooses between the
 * skeleton, the failure page, the not-found page and the profile. A record that came with the
 * route is handed to the loading hook, which falls back to it when the request fails.
 */
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { FailedPage, NotFoundPage } from '@/components/states/PageNotice';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { ProfileScreen } from '@/components/profile/ProfileScreen';
import { ProfileSkeleton } from '@/components/profile/ProfileSkeleton';
import { useProfileExtras } from '@/components/profile/useProfileExtras';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { isBlocked } from '@/services/members/isBlocked';
import { goBackOr } from '@/services/navigation/goBackOr';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useCloseWhen } from '@/services/navigation/useCloseWhen';
import { useAppSelector } from '@/store';
import { getProfileViewedSource } from './getProfileViewedSource';
import { useMemberProfile, type PartialProfile } from './useMemberProfile';

type Props = ScreenProps<'ProfileContainer'>;

const { MEMBER, MP_ACTIONS, PROFILE_SCREEN } = analyticsEvents;
const { AD_POLICY_PROPS, COMPONENT_FULL_USER_PROFILE, FROM_PROFILE_PAGE, STREAM_USER } = constants;

function trackView(id: string, from: string): void {
  QVFirebaseAnalytics.trackScreenView(PROFILE_SCREEN);
  QVAnalytics.event(MEMBER.PROFILE_VIEWED, { From: from });
  QVAnalytics.trackStreamEngagement(MEMBER.PROFILE_VIEWED, `${STREAM_USER}:${id}`);
  QVErrorTracker.leaveBreadcrumb(PROFILE_SCREEN);
}

/** Profile of another member. */
export function ProfileContainer({ navigation, route: { params } }: Props) {
  // After a browser reload, `params.user` is only a string. So the URL also contains the member's id.
  const initialMember = typeof params?.user === 'object' ? params.user : undefined;
  // `||` instead of `??`, so an empty `oauthId` also falls through to the id from the URL. With
  // `user` reduced to a string and `userId` 'ann', `initialMember` is undefined and the id is
  // 'ann'.
  const id = initialMember?.oauthId || params?.userId;
  const goBack = useCallback(() => goBackOr('Main', navigation), [navigation]);

  useLayoutEffect(() => {
    navigation.setOptions({
      title: strings.profile.profile,
      headerLeft: () => <BackButton onPress={goBack} />,
      headerRight: () => <PodcastPlayerButton />,
    });
  }, [navigation, goBack]);
  // Without an id there is nothing to load, so the page is left. Otherwise the id is written to
  // the parameters once: `setParams` fills `params.userId`, so the next run of this effect does
  // nothing.
  useEffect(() => {
    if (!id) goBack();
    else if (!params?.userId) navigation.setParams({ userId: id });
  }, [id, goBack, navigation, params]);

  // A link may open another member on this page. The key then resets it.
  return id ? <MemberPage key={id} {...{ id, initialMember, params, goBack }} /> : null;
}

type PageProps = {
  id: string;
  initialMember?: PartialProfile;
  params: Props['route']['params'];
  goBack: () => void;
};

function MemberPage({ id, initialMember, params, goBack }: PageProps) {
  const styles = useStyles();
  const theme = useTheme();
  const me = useAppSelector(({ user }) => user);
  const [showAds] = useState(me.auth.showAds); // so that the banner doesn't appear or disappear while the page is open
  const { member, isGone, hasFailed, load } = useMemberProfile(id, initialMember, goBack);
  const extras = useProfileExtras(id);
  // The parameter may be missing, a single name or a list, and `flat()` turns each into a list:
  // 'COMPONENT_FEED' becomes ['COMPONENT_FEED'].
  const previousComponents = [params?.previousComponents ?? []].flat();

  // An effect event reads the current parameters without being a dependency. So the view is
  // tracked when the page mounts, and not again when `setParams` changes the parameters.
  const onOpen = useEffectEvent(() =>
    trackView(id, getProfileViewedSource(params?.from, previousComponents)),
  );
  useEffect(() => onOpen(), []);

  const isMine = id === me.oauthId;
  // Just an explicit `false` hides the profile. While the member is loading, or when the
  // permissions are missing, it doesn't count as hidden.
  const isHidden = member?.permissions?.canOthersViewProfile === false;
  const isUnavailable = !isMine && (isHidden || isBlocked(id, me));
  useCloseWhen(me.blockedUserIds.includes(id)); // only if the member gets blocked while the page is open
  // The hooks have to stay above the early return that follows, because React needs the same hooks
  // in the same order on every render.
  const { memberIsGone, profileIsHidden } = strings.errors;
  // Hidden profiles and blocked members show the same text, so that it doesn't reveal who has blocked the member.
  if (isUnavailable || isGone)
    return (
      <View style={styles.page}>
        <NotFoundPage text={isUnavailable ? profileIsHidden : memberIsGone} onGoBack={goBack} />
      </View>
    );

  // This screen is added at the end of the list, so a search from the front still finds the
  // earliest source first.
  const sayHello = () =>
    goTo('ChatContainer', {
      title: member?.displayName,
      chatUser: member,
      previousComponents: [...previousComponents, COMPONENT_FULL_USER_PROFILE],
    });
  const verifyAccount = () =>
    goTo('PhoneVerificationCodeInputForUnverified', {
      forUnverifiedUser: true,
      phoneVerificationPath: FROM_PROFILE_PAGE,
      from: MP_ACTIONS.FROM.CTA_BUTTON,
    });

  // If the request fails but the route brought a record, `member` is set, so the profile is shown
  // instead of `FailedPage`.
  return (
    <View style={styles.page}>
      {!member && !hasFailed && <ProfileSkeleton />}
      {!member && hasFailed && <FailedPage onRetry={() => void load()} />}
      <ProfileScreen
        {...extras}
        user={member}
        loggedInUser={me}
        // After a browser reload, this parameter is a string.
        showMessageButton={String(params?.showMessageButton) === 'true' && !isMine}
        onPressHello={sayHello}
        onPressVerifyAccount={verifyAccount}
        showAds={showAds}
        onShowAdPolicies={() => goTo('WebBrowser', AD_POLICY_PROPS)}
        theme={theme}
      />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
