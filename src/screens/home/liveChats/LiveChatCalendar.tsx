/*
 * Shows the live chats in a swiper above a reminder switch, or a placeholder while they load. The
 * reminder's state and saving belong to `useReminder`, which gets the props that this component
 * doesn't use itself. Analytics gets one view per mount and a click for each change of the switch.
 */
import type { LiveDiscussion } from 'quorvane-mendra-core';
import { useEffect } from 'react';
import { View } from 'react-native';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { Toggle } from '@/components/forms/choices/Toggle';
import { QVText } from '@/components/QVText';
import { LiveChatCalendarSwiper } from './LiveChatCalendarSwiper';
import { useReminder, type ReminderInputs } from './useReminder';

/**
 * Whatever isn't named in the destructuring below reaches `useReminder` as `inputs`, so a prop
 * added here must be destructured there too, or it ends up in the hook's inputs.
 */
type Props = ReminderInputs & {
  calendarData?: LiveDiscussion[];
  /** Shows a placeholder as high as a live chat, so that the feed below doesn't move when the live chats have loaded. */
  isLoading?: boolean;
  /** Sort order of the home feed, for analytics. */
  sortOrder?: string;
};

const texts = strings.feed;
const { FEED } = analyticsEvents;
const eventProperties = {
  componentType: constants.LIVE_CHAT_CALENDAR,
  contentType: constants.LIVE_CHAT_CALENDAR,
  feedType: 'Registered',
};

/** Upcoming live chats, with a switch that turns on reminders for all of them. */
export function LiveChatCalendar({
  calendarData = [],
  isLoading = false,
  sortOrder,
  ...inputs
}: Props) {
  const styles = useStyles();
  const { isOn, setReminder } = useReminder(inputs);

  // Runs once per mount, even while loading or when nothing is rendered, so a view doesn't prove
  // that the member saw live chats.
  useEffect(() => QVAnalytics.event(FEED.COMPONENT_VIEWED, eventProperties), []);

  // This return must stay below the hooks, which have to run in the same order on each render.
  // While loading, an empty list still renders the block with its placeholder.
  if (calendarData.length === 0 && !isLoading) return null;
  const onChange = (value: boolean) => {
    // Saving isn't awaited, so the click is tracked whether or not the setting is saved, and for
    // switching off as well as on.
    void setReminder(value);
    QVAnalytics.event(FEED.CLICKED, {
      ...eventProperties,
      clickType: constants.SET_REMINDER,
      sortOrder,
    });
  };
  return (
    <View {...qvTestID(testIds.LIVE_CHAT_CALENDAR)} style={styles.block}>
      <QVText role="heading" style={styles.title}>
        {texts.liveChatCalendarTitle}
      </QVText>
      <QVText style={styles.days}>{texts.liveChatCalendarScheduleDays}</QVText>
      {isLoading ? (
        <View role="progressbar" aria-busy aria-label="Loading" style={styles.placeholder} />
      ) : (
        <LiveChatCalendarSwiper liveChatEvents={calendarData} />
      )}
      <View style={styles.reminder}>
        <QVText style={styles.reminderText}>{texts.liveChatCalendarReminder}</QVText>
        <Toggle label={texts.liveChatCalendarReminder} on={isOn} onChange={onChange} />
      </View>
    </View>
  );
}

/**
 * `overflow` clips the content to the block's rounded corners. The reminder's text may shrink, so
 * a long translation wraps and leaves room for the switch.
 */
const useStyles = createStyles({
  block: {
    marginBottom: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '$liveChatCalendarBackground',
  },
  title: {
    marginTop: 16,
    marginHorizontal: 16,
    marginBottom: 8,
    fontFamily: '$fontTitle',
    fontSize: 22,
    lineHeight: 26,
    color: '$liveChatCalendarPrimaryText',
  },
  days: {
    marginHorizontal: 16,
    marginBottom: 16,
    lineHeight: 20,
    color: '$liveChatCalendarSecondaryText',
  },
  placeholder: {
    height: 190,
    marginHorizontal: 16,
    borderRadius: 4,
    backgroundColor: '$listsBorderColor',
  },
  reminder: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 16,
    marginHorizontal: 16,
    marginVertical: 10, // small, because the switch's touch target extends beyond the visible switch
  },
  reminderText: {
    flexShrink: 1,
    fontFamily: '$fontPrimarySemiBold',
    color: '$liveChatCalendarSecondaryText',
  },
});
