/*
 * Renders one slide of the live chat carousel. Whether the chat is live and has a thread decides
 * the header: a join button, or the day with a possible cancellation. Joining goes through the
 * app's deep links, and start times come from `liveChatStart` in the phone's time zone.
 */
import { Image } from '@/platform/Image';
import type { LiveDiscussion } from 'quorvane-mendra-core';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { liveChatStart } from './liveChatStart';

const texts = strings.feed;

/**
 * Nobody awaits the press handler, so a rejected link is caught here and reported. The member sees
 * no message from this function.
 */
const joinChat = (threadId: string) => {
  QVDeepLinks.handleDeepLink(`thread/${threadId}`).catch((failure: unknown) =>
    QVErrorTracker.notify(failure),
  );
};

/** Live chat with its start time, or with a button to join it. */
export function LiveChatSlide({ chat }: { chat: LiveDiscussion }) {
  const styles = useStyles();
  // A live chat with a thread gets the join button and no day or time. One that is live without a
  // thread shows the day, because there is nothing to join, but no time. Any other chat shows
  // both. The cancellation label belongs to the header with the day, so it doesn't appear next to
  // a join button.
  const { isLive, threadId, isCancelled, profilePhoto } = chat;
  const { day, time } = liveChatStart(chat.scheduledLiveDate);
  return (
    <View style={styles.card}>
      {isLive && threadId ? (
        <View style={[styles.header, styles.liveHeader]}>
          <View style={styles.live}>
            <View style={styles.dot} />
            <QVText style={styles.liveText}>{texts.liveChatCalendarLiveNow}</QVText>
          </View>
          <SimpleButton
            text={texts.liveChatCalendarJoin}
            fontSize={14}
            onPress={() => joinChat(threadId)}
            style={styles.join}
          />
        </View>
      ) : (
        <View style={styles.header}>
          <QVText style={styles.day}>{day}</QVText>
          {isCancelled && (
            <QVText style={styles.cancelled}>{texts.liveChatCalendarCancelled}</QVText>
          )}
        </View>
      )}
      {!isLive && (
        <View style={styles.start}>
          <Image source={images.icons.clockGray} style={styles.clock} />
          <QVText style={styles.time}>{time}</QVText>
        </View>
      )}
      <QVText style={styles.title}>{chat.title}</QVText>
      <QVText style={styles.description}>{chat.description}</QVText>
      <View style={styles.host}>
        {profilePhoto?.url ? (
          <AvatarImage source={profilePhoto.url} style={styles.hostPicture} />
        ) : null}
        <QVText style={styles.hostText}>
          {texts.liveChatCalendarHost} {chat.username}
        </QVText>
      </View>
    </View>
  );
}

/**
 * The minimum height follows the screen: a width of 390 gives 400 / 2.2, rounded to 182. If the
 * card is higher than its content, the host's automatic top margin moves the host to the bottom.
 * The negative margins pull the header into the card's padding of 16, so that its minimum height
 * of 48 adds less space: it starts 1 below the border with the day, and 8 below it with the join
 * button. Changing the padding means adjusting these margins too.
 */
const useStyles = createStyles({
  card: {
    flexGrow: 1,
    minHeight: Math.round((screenWidth + 10) / 2.2),
    padding: 16,
    borderWidth: 1,
    borderColor: '$liveChatCalendarSlideBorder',
    borderRadius: 4,
    backgroundColor: '$liveChatCalendarSlideBackground',
  },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 48,
    marginTop: -15,
  },
  liveHeader: { marginTop: -8 },
  live: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '$danger' },
  liveText: {
    fontFamily: '$fontTitle',
    fontSize: 14,
    color: '$liveChatCalendarPrimaryText',
  },
  join: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 8 },
  day: {
    flexShrink: 1,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 14,
    color: '$liveChatCalendarSecondaryText',
  },
  cancelled: {
    fontFamily: '$fontTitle',
    fontSize: 14,
    color: '$liveChatCalendarPrimaryText',
  },
  start: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: -8 },
  clock: { width: 20, height: 20 },
  time: { lineHeight: 20, color: '$liveChatCalendarSecondaryText' },
  title: {
    marginTop: 16,
    marginBottom: 5,
    fontFamily: '$fontPrimarySemiBold',
    color: '$liveChatCalendarPrimaryText',
  },
  description: { lineHeight: 20, color: '$liveChatCalendarPrimaryText' },
  host: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 'auto', paddingTop: 8 },
  hostPicture: { width: 24, height: 24 },
  hostText: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 20,
    color: '$liveChatCalendarSecondaryText',
  },
});
