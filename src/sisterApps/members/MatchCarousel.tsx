/*
 * Shows matches and state cards as full-width pages, with a title, a matching toggle and a footer
 * button around them. `getCards` derives the pages from the props on every render, and `page` is
 * the only position kept here. Swipes and arrows both move the scroll view, whose `onScroll` then
 * updates `page`. The title, days left, footer button and arrows all follow from the card on that
 * page.
 */
import { useRef, useState } from 'react';
import {
  Pressable,
  ScrollView,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { Toggle } from '@/components/forms/choices/Toggle';
import { QVTip } from '@/components/hints/QVTip';
import { QVText } from '@/components/QVText';
import { isNewUser } from '@/lib/dates';
import { isUserDataIncomplete } from '@/lib/moreInfoProgress';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import type { MatchedMember } from '@/store';
import {
  getCards,
  isUnverified,
  getCardTexts,
  type MatchCarouselCard,
  type MatchingState,
} from './matchCards';
import { ProfileCondensed } from './ProfileCondensed';
import {
  DailyMatchOff,
  IncompleteProfile,
  MatchPaused,
  NoMatchCard,
  UnverifiedUser,
} from './StateCards';

/**
 * `isNew` is omitted because the carousel works it out itself.
 */
export type MatchCarouselProps = Omit<MatchingState, 'isNew'> & {
  showMatchingToggleHint?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * Called by the toggle with its new value, and by the footer button with true to switch matching
   * on.
   */
  onMatchTogglePress: (on: boolean) => void;
  onPressVerify: () => void;
  onPressEditProfile: () => void;
  /** `source` tells whether the member was on the card of the latest match or on another one. */
  openUserProfile?: (member: MatchedMember, isFromList: boolean, source: string) => void;
  /**
   * Comes from the button on a member's card, whereas `openUserProfile` comes from the footer
   * button.
   */
  onPressHello?: (member: MatchedMember, source: string) => void;
  /** Called when the first of the earlier matches becomes visible. */
  scrolledToRecommended?: (page: number) => void;
};

/**
 * Whole points, so that page offsets are whole numbers too. It serves both to read the current
 * page and to scroll to one.
 */
const pageWidth = Math.trunc(screenWidth);
const { ACTION } = analyticsEvents.MEMBERS;
const { FULL_PROFILE, MESSAGE_DIRECT } = analyticsEvents.MP_ACTIONS.TODAYS_MATCH;
const { community, emptyState, hints } = strings;

/**
 * Index 0 is the latest match. Index 1 and above are the earlier ones and share a source.
 */
const getSource = (userIndex: number) =>
  userIndex === 0
    ? constants.COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST
    : constants.COMPONENT_COMMUNITY_MATCH_CAROUSEL;

/** Carousel with today's match and the earlier ones. If no further matches are possible, the first card says why. */
export function MatchCarousel(props: MatchCarouselProps) {
  const { user, osPushPermissions, onMatchTogglePress, onPressHello, showMatchingToggleHint } =
    props;
  const styles = useStyles();
  const { $primary, $switchOff } = useStyleVariables();
  const scrollView = useRef<ScrollViewInstance>(null);
  // Fixed at mounting, so a member doesn't stop being new while the carousel is on screen.
  const [isNew] = useState(() => isNewUser(user));
  const [page, setPage] = useState(0);
  const cards = getCards({ ...props, isNew });
  // May be undefined if the cards become fewer while a later page is open, hence the optional
  // access to `card` further down.
  const card = cards[page];
  const { title, daysLeft, button } = getCardTexts(card, osPushPermissions);
  // Unverified members and those with missing data are treated alike: they can neither switch
  // matching nor scroll.
  const isProfileIncomplete = isUnverified(user) || isUserDataIncomplete(user);
  // Matching also needs push permission. Without it the toggle shows as off, whatever the saved
  // setting is.
  const isMatchingDisabled = isProfileIncomplete || !osPushPermissions;
  const canScroll = !isProfileIncomplete && cards.length > 1;

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    // The page changes halfway through a swipe. At a page width of 390, an offset of 190 is still
    // page 0 and 200 is page 1.
    const newPage = Math.round(nativeEvent.contentOffset.x / pageWidth);
    // Scroll events arrive many times per swipe. This check keeps the callback below to one call
    // per page change.
    if (newPage === page) return;
    setPage(newPage);
    // Uses `newPage`, because `card` and `page` keep their old values until the next render.
    const newCard = cards[newPage];
    // Fires each time the card with `userIndex` 1 becomes current, from either side. The argument
    // is the page in the carousel, not the `userIndex`.
    if (newCard?.type === 'CARD_TYPE_USER' && newCard.userIndex === 1)
      props.scrolledToRecommended?.(newPage);
  }

  const sayHello = (member: MatchedMember, userIndex: number) => {
    // The member comes from the card that was pressed, not from the current page, and the source
    // follows from that card's index.
    onPressHello?.(member, getSource(userIndex));
    QVAnalytics.event(ACTION, { action: MESSAGE_DIRECT });
  };

  // The footer button belongs to the current page, so its action depends on the type of that card.
  // A waiting card or a missing one does nothing.
  function onPressButton() {
    switch (card?.type) {
      case 'CARD_TYPE_DAILY_MATCH_OFF':
      case 'CARD_TYPE_DAILY_MATCH_PAUSED':
        // Matching can't be switched on without push permission, so the button asks for the
        // permission first. The member has to press again to switch matching on.
        if (osPushPermissions) onMatchTogglePress(true);
        else void PushNotificationService.promptPushPermission();
        break;
      case 'CARD_TYPE_UNVERIFIED_USER':
        props.onPressVerify();
        break;
      case 'CARD_TYPE_INCOMPLETE_PROFILE':
        props.onPressEditProfile();
        break;
      case 'CARD_TYPE_USER':
        QVAnalytics.event(ACTION, { action: FULL_PROFILE });
        // False marks the carousel as the origin, as opposed to a list.
        props.openUserProfile?.(card.user, false, getSource(card.userIndex));
        break;
      default:
    }
  }

  // State cards use their type as the key, which requires that a type occurs at most once among
  // the cards. Member cards use the member's ID, so they keep their identity when their position
  // changes.
  const renderCard = (cardToRender: MatchCarouselCard) => {
    switch (cardToRender.type) {
      case 'CARD_TYPE_UNVERIFIED_USER':
        return <UnverifiedUser key={cardToRender.type} />;
      case 'CARD_TYPE_INCOMPLETE_PROFILE':
        return <IncompleteProfile key={cardToRender.type} />;
      case 'CARD_TYPE_DAILY_MATCH_PAUSED':
        return <MatchPaused key={cardToRender.type} />;
      case 'CARD_TYPE_WAIT_FOR_MATCHES':
        return <NoMatchCard key={cardToRender.type} />;
      case 'CARD_TYPE_DAILY_MATCH_OFF': {
        // The text follows the same condition as `onPressButton`: it asks for push permission if
        // that is what the button will request.
        const { dailyMatchOffText, osPushPermissionsEnableText } = emptyState;
        return (
          <DailyMatchOff
            key={cardToRender.type}
            text={osPushPermissions ? dailyMatchOffText : osPushPermissionsEnableText}
          />
        );
      }
      // Only member cards are left here, which is how TypeScript knows that `user` and `userIndex`
      // exist. A new state card needs its own case above.
      default:
        return (
          <ProfileCondensed
            key={cardToRender.user.oauthId}
            user={cardToRender.user}
            onPressHello={(member) => sayHello(member, cardToRender.userIndex)}
          />
        );
    }
  };

  const renderArrow = (
    label: string,
    targetPage: number,
    arrowIcon: number,
    side: 'left' | 'right',
  ) => {
    // On page 0 of 3, "Previous" aims at -1 and is disabled, and "Next" aims at 1. On page 2,
    // "Next" aims at 3 and is disabled.
    const isEnabled = targetPage >= 0 && targetPage < cards.length;
    // A press only scrolls. `page` is left to `onScroll`, so arrows and swipes can't disagree
    // about the current page.
    return (
      <IconButton
        label={label}
        icon={arrowIcon}
        size={30}
        tintColor={isEnabled ? $primary : undefined}
        disabled={!isEnabled}
        onPress={() => scrollView.current?.scrollTo({ x: targetPage * pageWidth, animated: true })}
        style={[styles.arrow, styles[side]]}
      />
    );
  };

  // A lone waiting card offers no action, so a thin line takes the place of the footer button.
  const isOnlyWaiting = cards.length === 1 && card?.type === 'CARD_TYPE_WAIT_FOR_MATCHES';
  // The toggle is left out for new members without push permission. Other members without it see
  // the toggle disabled. Arrows appear only if scrolling is allowed, so they can't bypass a locked
  // carousel.
  return (
    <View style={[styles.carousel, props.style]}>
      <View style={styles.header}>
        <View style={styles.heading}>
          <QVText role="heading" style={styles.title}>
            {title}
          </QVText>
          {daysLeft ? <QVText style={styles.daysLeft}>{daysLeft}</QVText> : null}
        </View>
        {(osPushPermissions || !isNew) && (
          <View style={styles.matching}>
            <QVText style={isMatchingDisabled && styles.disabled}>{community.matching}</QVText>
            <Toggle
              label={community.matching}
              on={!isMatchingDisabled && !user.matchPaused && user.settings.dailyMatch}
              disabled={isMatchingDisabled}
              offColor={$switchOff}
              onChange={onMatchTogglePress}
            />
          </View>
        )}
        {showMatchingToggleHint && (
          <QVTip autoShowHide triangleDirection="up" style={styles.hint}>
            <QVText style={styles.hintAction}>{hints.tapAction}</QVText>
            {hints.matchToggleHintsText}
          </QVTip>
        )}
      </View>
      <View>
        <ScrollView
          ref={scrollView}
          horizontal
          pagingEnabled
          scrollEnabled={canScroll}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={onScroll}
        >
          {cards.map(renderCard)}
        </ScrollView>
        {canScroll && renderArrow('Previous', page - 1, images.buttons.pagingArrowLeft, 'left')}
        {canScroll &&
          renderArrow(strings.labels.next, page + 1, images.buttons.pagingArrowRight, 'right')}
      </View>
      {isOnlyWaiting ? (
        <View style={styles.divider} />
      ) : (
        <Pressable
          role="button"
          onPress={onPressButton}
          style={({ pressed }) => [styles.footer, pressed && styles.pressed]}
        >
          <QVText style={styles.footerText}>{button}</QVText>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The arrows are positioned over the scroll view, one at each edge, so they take no width from the
 * cards. The hint is placed relative to the header, and the header needs its `zIndex` because the
 * cards are rendered after it and would otherwise cover the hint.
 */
const useStyles = createStyles({
  carousel: { flex: 1, backgroundColor: '$white' },
  header: {
    zIndex: 1, // the hint overlaps the cards
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  heading: { flexShrink: 1 },
  title: { fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
  daysLeft: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  matching: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  disabled: { color: '$lightBlueGray' },
  hint: { top: 52, right: 16, zIndex: 99999 },
  hintAction: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
  arrow: { position: 'absolute', top: 45 },
  left: { left: 4 },
  right: { right: 4 },
  divider: { height: 1, marginTop: 16, backgroundColor: '$separator' },
  footer: {
    minHeight: 48,
    marginTop: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '$separator',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  footerText: { fontFamily: '$fontPrimaryMedium', fontSize: 16, color: '$primary' },
});
