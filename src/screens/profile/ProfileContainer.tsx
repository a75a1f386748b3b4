import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { FailedPage, GonePage } from '@/components/states/PageNotice';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { ProfileScreen } from '@/components/profile/ProfileScreen';
import { ProfileShapes } from '@/components/profile/ProfileShapes';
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
import { useClosing } from '@/services/navigation/useClosing';
import { useAppSelector } from '@/store';
import { profileViewedSource } from './profileViewedSource';
import { useMember, type MemberRecord } from './useMember';

type Props = ScreenProps<'ProfileContainer'>;

const { MEMBER, MP_ACTIONS, PROFILE_SCREEN } = analyticsEvents;
const { AD_POLICY_PROPS, COMPONENT_FULL_USER_PROFILE, FROM_PROFILE_PAGE, STREAM_USER } = constants;

function reportView(id: string, from: string): void {
  QVFirebaseAnalytics.trackScreenView(PROFILE_SCREEN);
  QVAnalytics.event(MEMBER.PROFILE_VIEWED, { From: from });
  QVAnalytics.trackStreamEngagement(MEMBER.PROFILE_VIEWED, `${STREAM_USER}:${id}`);
  QVErrorTracker.leaveBreadcrumb(PROFILE_SCREEN);
}

/** Another member's profile. */
export function ProfileContainer({ navigation, route: { params } }: Props) {
  // After a reload in a browser a record is a mere text, so the address keeps the id.
  const given = typeof params?.user === 'object' ? params.user : undefined;
  const id = given?.oauthId || params?.userId;
  const leave = useCallback(() => goBackOr('Main', navigation), [navigation]);

  useLayoutEffect(() => {
    navigation.setOptions({
      title: strings.profile.profile,
      headerLeft: () => <BackButton onPress={leave} />,
      headerRight: () => <PodcastPlayerButton />,
    });
  }, [navigation, leave]);
  useEffect(() => {
    if (!id) leave();
    else if (!params?.userId) navigation.setParams({ userId: id });
  }, [id, leave, navigation, params]);

  // A link may bring another member to the open page.
  return id ? <MemberPage key={id} {...{ id, given, params, leave }} /> : null;
}

type PageProps = {
  id: string;
  given?: MemberRecord;
  params: Props['route']['params'];
  leave: () => void;
};

function MemberPage({ id, given, params, leave }: PageProps) {
  const styles = useStyles();
  const theme = useTheme();
  const me = useAppSelector(({ user }) => user);
  const [showAds] = useState(me.auth.showAds);
  const { member, isGone, hasFailed, load } = useMember(id, given, leave);
  const extras = useProfileExtras(id);
  const previousComponents = [params?.previousComponents ?? []].flat();

  const onOpen = useEffectEvent(() =>
    reportView(id, profileViewedSource(params?.from, previousComponents)),
  );
  useEffect(() => onOpen(), []);

  const isMine = id === me.oauthId;
  const isHidden = member?.permissions?.canOthersViewProfile === false;
  const isClosed = !isMine && (isHidden || isBlocked(id, me));
  useClosing(me.blockedUserIds.includes(id));
  const { memberIsGone, profileIsOutOfSight } = strings.errors;
  // The same words whether it is hidden from all or from whom its owner has blocked.
  if (isClosed || isGone)
    return (
      <View style={styles.page}>
        <GonePage text={isClosed ? profileIsOutOfSight : memberIsGone} onGoBack={leave} />
      </View>
    );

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

  return (
    <View style={styles.page}>
      {!member && !hasFailed && <ProfileShapes />}
      {!member && hasFailed && <FailedPage onRetry={() => void load()} />}
      <ProfileScreen
        {...extras}
        user={member}
        loggedInUser={me}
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
