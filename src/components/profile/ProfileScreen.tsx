/*
 * Shows one member's profile as a scrolling page of photos, introduction and answers, with the ad
 * and an explanatory modal outside the scrolling part. What appears depends mainly on whether the
 * profile is the member's own and whether it belongs to a community manager, who gets a contact
 * note in place of the answer sections. The scroll view writes one animated offset, and the photos
 * read it to stretch while the page is pulled down. The ad reports back through callbacks, and the
 * state they set decides how much room the page keeps at its end.
 */
import { Image } from '@/platform/Image';
import { useEffect, useRef, useState, type ComponentProps } from 'react';
import { Animated, Pressable, View, type ScrollViewInstance } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { profileConfig } from '@/config/profileConfig';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import type { UserState } from '@/store';
import { LB } from '../ads/LB';
import { SimpleBorderedButton } from '../buttons/SimpleBorderedButton';
import { SimpleButton } from '../buttons/SimpleButton';
import { MemberRoleBadge } from '../images/MemberRoleBadge';
import { NonVerifiedDefinitionModal } from '../overlays/NonVerifiedDefinitionModal';
import { QVText } from '../QVText';
import { AboutMe } from './AboutMe';
import { AnswerSection } from './AnswerSection';
import { ChipSection } from './ChipSection';
import { formatAgeAndLocation } from './introduction';
import {
  getConditionAnswers,
  hasConditionSection,
  getPersonalAnswers,
  type ShownMember,
} from './memberAnswers';
import { PostsRow } from './PostsRow';
import { ProfileSection } from './ProfileSection';
import { StretchingPhotos } from './StretchingPhotos';
import { RelationshipLabel } from './RelationshipLabel';

/**
 * `showAds` and `trackingEnabled` act separately: `trackingEnabled` decides whether the ad
 * component is mounted at all, while `showAds` reserves its space and, once the screen has
 * mounted, lets it show.
 */
type Props = {
  /** Nothing is rendered without it. */
  user?: ShownMember;
  /**
   * The viewer, not the member on display. The role decides between saying hello and verifying the
   * account, and the ad receives the whole record.
   */
  loggedInUser: UserState;
  /**
   * Adds the edit button, removes the relationship label and is passed on to the answer getters,
   * which show or hide some answers by it.
   */
  isMyProfile?: boolean;
  /**
   * Has no effect on a community manager's profile, which never gets the button.
   */
  showMessageButton?: boolean;
  /**
   * Used when the viewer is verified. Otherwise the same button calls `onPressVerifyAccount`.
   */
  onPressHello?: () => void;
  onPressVerifyAccount?: () => void;
  onPressEdit?: () => void;
  onPressMoreInfo?: () => void;
  showAds?: boolean;
  /** Whether the signed-in member has agreed to personalized ads. */
  trackingEnabled?: boolean;
  onShowAdPolicies?: () => void;
  /** Called when the ad has loaded. */
  adLoaded?: () => void;
  /**
   * `useProfileExtras` supplies null until the first count arrives, and leaves it so if that
   * request fails. Zero is a real count.
   */
  postCount: number | null;
  theme?: ComponentProps<typeof LB>['theme'];
};

const texts = strings.profile;
/**
 * Counts twice for a community manager: the note is at least 80 high by itself, so with an ad its
 * container is at least 80 + 80 = 160 high. Other profiles end with an empty view of 80.
 */
const AD_HEIGHT = 80;
/** The page overlaps the photos with its rounded corners. */
const CORNER_RADIUS = 16;

/**
 * Returns a list so that `flatMap` can drop unusable entries: `[{ name: 'Chess' }, null, { name: 3
 * }]` becomes `['Chess']`. Null and undefined are replaced by an empty object first, because
 * destructuring them would throw.
 */
const getInterestNames = (interest: unknown): string[] => {
  const { name } = (interest ?? {}) as { name?: unknown };
  return typeof name === 'string' ? [name] : [];
};

/** A member's profile, as the member or others see it. */
export const ProfileScreen = ({ user, ...props }: Props) =>
  user ? <Profile {...props} user={user} /> : null;

/**
 * Separate from `ProfileScreen` because hooks can't follow an early return: here a user is certain
 * to exist. When the user goes away, this component unmounts and its state is lost, but switching
 * directly from one user to another keeps the state.
 */
function Profile({
  user,
  loggedInUser,
  isMyProfile = false,
  showMessageButton = false,
  onPressHello,
  onPressVerifyAccount,
  onPressEdit,
  onPressMoreInfo,
  showAds = false,
  trackingEnabled = false,
  onShowAdPolicies,
  adLoaded,
  postCount,
  theme,
}: Props & { user: ShownMember }) {
  const styles = useStyles();
  const bottomInset = useBottomInset();
  const scrollView = useRef<ScrollViewInstance>(null);
  // Created once through the lazy initializer. The scroll event and the photos must hold the same
  // instance across renders, or the photos would stop following the page.
  const [scrollY] = useState(() => new Animated.Value(0));
  const [hasMounted, setHasMounted] = useState(false); // the ad only renders after everything else
  // Lifts the community manager's note above the ad, by bottom padding that is added only after
  // loading. The container's minimum height already includes that space.
  const [adHasLoaded, setAdHasLoaded] = useState(false);
  // Nothing sets it back to false, so the reserved space stays at 0 until the profile unmounts.
  const [isAdRemoved, setIsAdRemoved] = useState(false);
  const [showNonVerifiedDefinition, setShowNonVerifiedDefinition] = useState(false);

  // Jumps without animation. The ref is null while no scroll view is mounted, hence the optional
  // call.
  useAppEvent('EVENT_PROFILE_SCREEN_SCROLL_TO_TOP', () =>
    scrollView.current?.scrollTo({ y: 0, animated: false }),
  );
  // A timer without a delay fires after the first render has been committed, so the ad's `show`
  // turns true in a second render at the earliest. Clearing it prevents a state update after a
  // quick unmount.
  useEffect(() => {
    const timer = setTimeout(() => setHasMounted(true));
    return () => clearTimeout(timer);
  }, []);

  const { id, displayName = '', permissions } = user;
  // Missing permissions count as an ordinary member, so the answer sections are shown then.
  const isCommunityManager = Boolean(permissions?.showAdminProfile);
  // Reads the viewer's role. The role of the member on display matters only for the relationship
  // label and the badge.
  const isLoggedInUserVerified =
    loggedInUser.permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
  // The second argument leaves out a manager's age. With a shared location, a 45-year-old manager
  // gets "Madison, WI", another member "45 years old | Madison, WI". The result is empty if
  // neither part is available, and the line is then omitted.
  const introduction = formatAgeAndLocation(user, !isCommunityManager);
  // Worked out before the markup because the section, heading included, is left out when the list
  // is empty.
  const personalAnswers = getPersonalAnswers(user, isMyProfile);
  // Reserved before the ad has loaded, so that the page doesn't grow then.
  const reservedAdHeight = showAds && !isAdRemoved ? AD_HEIGHT : 0;

  // The list that opens here can change the number of posts, which is why `useProfileExtras` loads
  // the count again when the profile regains focus.
  const showPosts = () => {
    goTo('MemberPostsList', { userId: id, displayName });
    QVAnalytics.event(analyticsEvents.MEMBER.SCREEN_VIEWED, { screenName: 'Profile Posts' });
  };

  // The scroll event can't use the native driver, because the photos derive their height from
  // `scrollY` and that driver doesn't animate layout properties such as height. The bottom inset
  // is applied twice, as padding of the scrolled content and of the ad, since the ad lies outside
  // the scroll view.
  return (
    <View style={styles.page}>
      <Animated.ScrollView
        ref={scrollView}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
          useNativeDriver: false,
        })}
        contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
      >
        <View {...qvTestID(testIds.PROFILE_AVATAR)}>
          <StretchingPhotos photos={user.photos ?? []} scrollY={scrollY} overlap={CORNER_RADIUS} />
        </View>
        <View style={styles.sheet}>
          {permissions && <MemberRoleBadge role={permissions.role} style={styles.badge} />}
          {isMyProfile && (
            <Pressable
              {...qvTestID(testIds.EDIT_PROFILE_BUTTON)}
              role="button"
              aria-label={texts.editYourProfile}
              onPress={onPressEdit}
              style={({ pressed }) => [styles.edit, pressed && styles.pressed]}
            >
              <Image source={images.buttons.editFab} style={styles.editIcon} />
            </Pressable>
          )}
          <View style={styles.column}>
            {showMessageButton && !isCommunityManager && (
              <SimpleButton
                {...qvTestID(
                  isLoggedInUserVerified ? testIds.SAY_HELLO_BUTTON : testIds.VERIFY_PROFILE_BUTTON,
                )}
                icon={images.icons.messagesIconWhite}
                text={isLoggedInUserVerified ? texts.sayHello : texts.verifyAccountToSayHello}
                onPress={isLoggedInUserVerified ? onPressHello : onPressVerifyAccount}
                style={styles.hello}
              />
            )}
            {!isMyProfile && !isCommunityManager && (
              <RelationshipLabel
                user={user}
                onPressInfo={() => setShowNonVerifiedDefinition(true)}
              />
            )}
            <QVText
              {...qvTestID(testIds.PROFILE_DISPLAY_NAME)}
              role="heading"
              aria-level={1}
              style={[styles.name, isMyProfile && styles.besideEdit]}
            >
              {displayName}
              {user.isOnline && (
                <View role="img" aria-label={strings.community.onlineNow} style={styles.online}>
                  <View style={styles.dot} />
                </View>
              )}
            </QVText>
            {introduction !== '' && <QVText style={styles.introduction}>{introduction}</QVText>}
            {user.showMoreInfoButton && !isCommunityManager && (
              <SimpleBorderedButton
                {...qvTestID(testIds.PROFILE_ADD_MORE_INFO)}
                text={texts.addMoreInfo}
                onPress={onPressMoreInfo}
                style={styles.moreInfo}
              />
            )}
            <PostsRow count={postCount} onPress={showPosts} />
            {user.aboutMe ? <AboutMe text={user.aboutMe} /> : null}
            {!isCommunityManager && (
              <>
                {hasConditionSection && (
                  <AnswerSection
                    title={texts.myCondition}
                    answers={getConditionAnswers(user, isMyProfile)}
                  />
                )}
                {personalAnswers.length > 0 && (
                  <AnswerSection title={texts.personal} answers={personalAnswers} />
                )}
                <ChipSection title={texts.topics} texts={Object.values(user.topics ?? {})} />
                <ChipSection
                  title={texts.whatFeedsMySoul}
                  texts={Object.values(user.personalityType ?? {})}
                />
                {profileConfig.fields.icebreaker && user.question ? (
                  <ProfileSection title={texts.icebreakerQuestionProfile}>
                    <View style={styles.question}>
                      <QVText style={styles.questionText}>{user.question}</QVText>
                    </View>
                  </ProfileSection>
                ) : null}
                <ChipSection
                  title="Mutual Facebook interests"
                  texts={(user.mutualFacebookInterests ?? []).flatMap(getInterestNames)}
                />
              </>
            )}
          </View>
          {isCommunityManager ? (
            <View
              style={[
                styles.disclaimer,
                {
                  minHeight: 80 + reservedAdHeight,
                  paddingBottom: adHasLoaded ? reservedAdHeight : 0,
                },
              ]}
            >
              <QVText style={styles.disclaimerText}>
                {formatString(texts.communityManagerDisclaimer, displayName)}
              </QVText>
            </View>
          ) : (
            <View style={{ height: reservedAdHeight }} />
          )}
        </View>
      </Animated.ScrollView>
      {trackingEnabled && (
        <LB
          adUnitID={`${QVConfig.get('adUnitID')}/${constants.AD_UNIT_ID_MEMBER_PROFILE}`}
          user={loggedInUser}
          theme={theme}
          show={showAds && hasMounted}
          stickyLB
          showCloseButton
          style={bottomInset > 0 && { paddingBottom: bottomInset }}
          adLoaded={() => {
            // The page's own state changes first, then the optional callback of the parent runs.
            setAdHasLoaded(true);
            adLoaded?.();
          }}
          onShowAdPolicies={onShowAdPolicies}
          removeAdditionalPaddingForLB={() => setIsAdRemoved(true)}
        />
      )}
      <NonVerifiedDefinitionModal
        isVisible={showNonVerifiedDefinition}
        hide={() => setShowNonVerifiedDefinition(false)}
      />
    </View>
  );
}

/**
 * Several numbers depend on each other. The sheet's radius of 16 must equal `CORNER_RADIUS`, by
 * which the photos reach under it. The edit button is 56 high and starts at -28, so its middle
 * lies on the sheet's top edge. It ends 16 + 56 = 72 from the right; less the column's padding of
 * 16 that is 56, and `besideEdit` keeps 64 free, a gap of 8 to the name. The online dot is 18 - 8
 * = 10 wide and 10 high, so a radius of 5 makes it round.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: { flexGrow: 1 },
  sheet: {
    flexGrow: 1,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '$white',
  },
  badge: { position: 'absolute', bottom: '100%', left: 16, marginBottom: 8 },
  edit: { position: 'absolute', top: -28, right: 16, zIndex: 1, borderRadius: 28 },
  pressed: { transform: [{ scale: 0.94 }] },
  editIcon: { width: 56, height: 56 },
  column: {
    width: '100%',
    maxWidth: 500,
    alignSelf: 'center',
    paddingTop: 20,
    paddingHorizontal: 16,
    paddingBottom: 32,
  },
  hello: { marginBottom: 16 },
  name: { fontFamily: '$fontTitle', fontSize: 24, lineHeight: 30 },
  besideEdit: { paddingRight: 64 },
  // Contains the space before the dot, because native platforms ignore the margins of views inside texts.
  online: {
    width: 18,
    height: 10,
    transform: [{ translateY: -3 }], // from the baseline to the middle of the letters
  },
  dot: { flex: 1, marginLeft: 8, borderRadius: 5, backgroundColor: '$profileOnlineNow' },
  introduction: { marginTop: 4, lineHeight: 22, color: '$liveChatCalendarSecondaryText' },
  moreInfo: { marginTop: 16 },
  question: {
    alignSelf: 'flex-start',
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    borderTopLeftRadius: 4,
    backgroundColor: '$welcomeCardColor1',
  },
  questionText: { lineHeight: 22 },
  disclaimer: { flexGrow: 1, justifyContent: 'flex-end' },
  disclaimerText: {
    marginBottom: 24,
    paddingHorizontal: 16,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: '$liveChatCalendarSecondaryText',
  },
});
