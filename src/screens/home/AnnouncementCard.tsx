/*
 * Renders a feed card with optional headers, images and a button, followed by a divider. The card
 * type only affects the headers and the top padding; images and button depend on their own data. A
 * tap passes through a time check, then the deep link handler, and is tracked only after that
 * handler has succeeded. The time of the last tap is kept in a ref, separately for each mounted
 * card.
 */
import { memo, useRef } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';

/** Message from the team or a sponsor, shown between the posts of the home feed. */
export type Announcement = {
  /** "expert" and "sponsored" cards have a header. */
  card_type?: string;
  /**
   * Sent as `cardID` with the tap event.
   */
  foreign_id?: string;
  title: string;
  subTitle?: string;
  body: string;
  /**
   * Without a button the card is plain text and nothing on it can be tapped. `text` is both the
   * label and the `contentType` in analytics.
   */
  button?: { text: string; link: string } | null;
  profileImage?: string | null;
  /**
   * The size is used as the layout size, but the width is limited to the card's right-hand column.
   * A wider image is then cropped by `contentFit="cover"`, not distorted.
   */
  sponsoredImage?: { url: string; width: number; height: number } | null;
};

type Props = Announcement & {
  /** Sort order of the home feed, for analytics. */
  sortOrder?: string;
  /** Height of the divider below the card. */
  dividerHeight?: number;
  style?: StyleProp<ViewStyle>;
};

const { FEED, FROM } = analyticsEvents;
/**
 * Shortest pause in milliseconds after which another tap counts as a new one.
 */
const REPEATED_TAP_MS = 1000;

/**
 * `memo` compares each prop by identity. A parent that spreads the same feed item again causes no
 * new render, but a `button` or `style` object created on each render would.
 */
export const AnnouncementCard = memo(function AnnouncementCard({
  card_type,
  foreign_id,
  title,
  subTitle,
  body,
  button,
  profileImage,
  sponsoredImage,
  sortOrder,
  dividerHeight = constants.FEED_DIVIDER_HEIGHT,
  style,
}: Props) {
  const styles = useStyles();
  // With `-Infinity` the first tap is infinitely long after the previous one, so it is never taken
  // for a repeated tap. A ref is enough, because nothing on screen depends on this time.
  const lastTapTime = useRef(-Infinity);
  const isSponsored = card_type === 'sponsored';
  // A sponsored card is an expert card too: it shows both headers, while "expert" shows just the
  // first. Any other type, or none, shows no header.
  const isExpert = isSponsored || card_type === 'expert';

  // Opens the link and then tracks the tap. It handles a rejected link itself, so the caller can
  // ignore the returned promise.
  async function openLink({ text, link }: NonNullable<Announcement['button']>) {
    const now = Date.now();
    const isRepeated = now - lastTapTime.current < REPEATED_TAP_MS;
    // Ignored taps also update the time, so the pause starts again with each one. After taps at 0
    // and 900 ms, a tap at 1800 ms is still ignored, as only 900 ms have passed. This has to
    // happen before the `await`, or a second tap could slip through while the link is opening.
    lastTapTime.current = now;
    if (isRepeated) return;
    try {
      await QVDeepLinks.handleDeepLink({ deeplink: link, from: FROM.ANNOUNCEMENT });
    } catch (failure) {
      // Returning here keeps links that didn't open out of the click statistics. The tap time
      // stays set, so another attempt within a second is ignored.
      QVErrorTracker.notify(failure);
      return;
    }
    QVAnalytics.event(FEED.ANNOUNCEMENT_CARD_TAPPED, { cardID: foreign_id });
    QVAnalytics.event(FEED.CLICKED, {
      componentType: constants.CARD,
      contentType: text,
      clickType: 'CTA Click',
      sortOrder,
    });
  }

  // The images share a row of three equally wide columns. The empty first column balances the
  // sponsor's on the right, which keeps the profile photo centred even if one of the two images is
  // missing.
  return (
    <>
      <View style={[styles.card, isExpert && styles.expertCard, style]}>
        {isExpert && (
          <View style={styles.header}>
            <QVText style={styles.headerText}>{strings.feed.askAnExpert}</QVText>
            {isSponsored && <QVText style={styles.headerText}>{strings.feed.sponsoredBy}</QVText>}
          </View>
        )}
        {(profileImage || sponsoredImage) && (
          <View style={styles.images}>
            <View style={styles.third} />
            <View style={[styles.third, styles.middle]}>
              {profileImage ? (
                <AvatarImage source={profileImage} style={styles.expertPhoto} />
              ) : null}
            </View>
            <View style={[styles.third, styles.right]}>
              {sponsoredImage && (
                <QVCachedImage
                  source={{ uri: sponsoredImage.url }}
                  contentFit="cover"
                  style={[
                    styles.sponsorImage,
                    { width: sponsoredImage.width, height: sponsoredImage.height },
                  ]}
                />
              )}
            </View>
          </View>
        )}
        <View style={styles.texts}>
          <QVText role="heading" style={styles.title}>
            {title}
          </QVText>
          {subTitle ? <QVText style={styles.subTitle}>{subTitle}</QVText> : null}
          <QVText style={styles.body}>{body}</QVText>
        </View>
        {button && (
          <Pressable
            role="button"
            onPress={() => void openLink(button)}
            style={({ pressed }) => [styles.button, pressed && styles.pressed]}
          >
            <QVText style={styles.buttonText}>{button.text}</QVText>
          </Pressable>
        )}
      </View>
      <View style={[styles.divider, { height: dividerHeight }]} />
    </>
  );
});

/**
 * `expertCard` comes after `card` in the style list, so its top padding of 9 replaces 23 when
 * there is a header. The `style` prop comes last and can override both.
 */
const useStyles = createStyles({
  card: { paddingTop: 23 },
  expertCard: { paddingTop: 9 },
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 8,
    marginBottom: 8,
    paddingHorizontal: 16,
  },
  headerText: {
    fontFamily: '$fontPrimaryMedium',
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  images: { flexDirection: 'row', marginBottom: 12 },
  third: { flex: 1 },
  middle: { alignItems: 'center' },
  right: { alignItems: 'flex-end', paddingRight: 16 },
  expertPhoto: { width: 70, height: 70 },
  sponsorImage: { maxWidth: '100%' },
  texts: { gap: 8, paddingHorizontal: 24, paddingBottom: 16 },
  title: { fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24, textAlign: 'center' },
  subTitle: { fontFamily: '$fontPrimaryMedium', lineHeight: 22, textAlign: 'center' },
  body: { lineHeight: 22, textAlign: 'center' },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: '$listsBorderColor',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  buttonText: { fontFamily: '$fontPrimaryMedium', textAlign: 'center', color: '$primary' },
  divider: { backgroundColor: '$grayBackground' },
});
