import { useRef, useState } from 'react';
import {
  Pressable,
  ScrollView,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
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
  textsOf,
  type MatchCarouselCard,
  type Matching,
} from './matchCards';
import { ProfileCondensed } from './ProfileCondensed';
import {
  DailyMatchOff,
  IncompleteProfile,
  MatchPaused,
  NoMatchCard,
  UnverifiedUser,
} from './StateCards';

export type MatchCarouselProps = Omit<Matching, 'isNew'> & {
  showMatchingToggleHint?: boolean;
  style?: StyleProp<ViewStyle>;
  onMatchTogglePress: (on: boolean) => void;
  onPressVerify: () => void;
  onPressEditProfile: () => void;
  /** Gets the member and which card they were on. */
  openUserProfile?: (member: MatchedMember, flag: boolean, source: string) => void;
  onPressHello?: (member: MatchedMember, source: string) => void;
  /** The first of the earlier matches is in front. */
  scrolledToRecommended?: (page: number) => void;
};

const pageWidth = Math.trunc(screenWidth);
const { ACTION } = analyticsEvents.MEMBERS;
const { FULL_PROFILE, MESSAGE_DIRECT } = analyticsEvents.MP_ACTIONS.TODAYS_MATCH;
const { community, emptyState, hints } = strings;

const sourceOf = (userIndex: number) =>
  userIndex === 0
    ? constants.COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST
    : constants.COMPONENT_COMMUNITY_MATCH_CAROUSEL;

/** Today's match and the earlier ones, card by card, after whatever stands in the way of the next one. */
export function MatchCarousel(props: MatchCarouselProps) {
  const { user, osPushPermissions, onMatchTogglePress, onPressHello, showMatchingToggleHint } =
    props;
  const styles = useStyles();
  const { $primary, $switchOff } = useStyleVariables();
  const strip = useRef<ScrollView>(null);
  const [isNew] = useState(() => isNewUser(user));
  const [page, setPage] = useState(0);
  const cards = getCards({ ...props, isNew });
  const card = cards[page];
  const { title, daysLeft, button } = textsOf(card, osPushPermissions);
  const isHeld = isUnverified(user) || isUserDataIncomplete(user);
  const isBlocked = isHeld || !osPushPermissions;
  const canTurn = !isHeld && cards.length > 1;

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const next = Math.round(nativeEvent.contentOffset.x / pageWidth);
    if (next === page) return;
    setPage(next);
    const shown = cards[next];
    if (shown?.type === 'CARD_TYPE_USER' && shown.userIndex === 1)
      props.scrolledToRecommended?.(next);
  }

  const sayHello = (member: MatchedMember, userIndex: number) => {
    onPressHello?.(member, sourceOf(userIndex));
    QVAnalytics.event(ACTION, { action: MESSAGE_DIRECT });
  };

  function onPressButton() {
    switch (card?.type) {
      case 'CARD_TYPE_DAILY_MATCH_OFF':
      case 'CARD_TYPE_DAILY_MATCH_PAUSED':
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
        props.openUserProfile?.(card.user, false, sourceOf(card.userIndex));
        break;
      default:
    }
  }

  const drawCard = (shown: MatchCarouselCard) => {
    switch (shown.type) {
      case 'CARD_TYPE_UNVERIFIED_USER':
        return <UnverifiedUser key={shown.type} />;
      case 'CARD_TYPE_INCOMPLETE_PROFILE':
        return <IncompleteProfile key={shown.type} />;
      case 'CARD_TYPE_DAILY_MATCH_PAUSED':
        return <MatchPaused key={shown.type} />;
      case 'CARD_TYPE_WAIT_FOR_MATCHES':
        return <NoMatchCard key={shown.type} />;
      case 'CARD_TYPE_DAILY_MATCH_OFF': {
        const { dailyMatchOffText, osPushPermissionsEnableText } = emptyState;
        return (
          <DailyMatchOff
            key={shown.type}
            text={osPushPermissions ? dailyMatchOffText : osPushPermissionsEnableText}
          />
        );
      }
      default:
        return (
          <ProfileCondensed
            key={shown.user.oauthId}
            user={shown.user}
            onPressHello={(member) => sayHello(member, shown.userIndex)}
          />
        );
    }
  };

  const arrow = (label: string, to: number, picture: number, side: 'left' | 'right') => {
    const isPossible = to >= 0 && to < cards.length;
    return (
      <IconButton
        label={label}
        icon={picture}
        size={30}
        tintColor={isPossible ? $primary : undefined}
        disabled={!isPossible}
        onPress={() => strip.current?.scrollTo({ x: to * pageWidth, animated: true })}
        style={[styles.arrow, styles[side]]}
      />
    );
  };

  const isOnlyWaiting = cards.length === 1 && card?.type === 'CARD_TYPE_WAIT_FOR_MATCHES';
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
            <QVText style={isBlocked && styles.disabled}>{community.matching}</QVText>
            <Toggle
              label={community.matching}
              on={!isBlocked && !user.matchPaused && user.settings.dailyMatch}
              disabled={isBlocked}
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
          ref={strip}
          horizontal
          pagingEnabled
          scrollEnabled={canTurn}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={onScroll}
        >
          {cards.map(drawCard)}
        </ScrollView>
        {canTurn && arrow('Previous', page - 1, images.buttons.pagingArrowLeft, 'left')}
        {canTurn && arrow(strings.labels.next, page + 1, images.buttons.pagingArrowRight, 'right')}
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

const useStyles = createStyles({
  carousel: { flex: 1, backgroundColor: '$white' },
  header: {
    zIndex: 1, // the hint hangs over the cards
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
