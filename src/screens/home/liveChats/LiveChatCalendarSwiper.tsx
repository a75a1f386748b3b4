import type { LiveDiscussion } from 'quorvane-mendra-core';
import { screenWidth } from '@/resources/device';
import { strings } from '@/resources/strings';
import { SnapCarousel } from '@/components/cards/carousel/SnapCarousel';
import { LiveChatSlide } from './LiveChatSlide';

const gap = 3;

/** The live chats to come, and the one that is on. */
export const LiveChatCalendarSwiper = ({
  liveChatEvents,
}: {
  liveChatEvents: LiveDiscussion[];
}) => (
  <SnapCarousel
    label={strings.feed.liveChatCalendarTitle}
    data={liveChatEvents}
    keyOf={({ scheduledLiveDate, title }) => `${scheduledLiveDate} ${title}`}
    renderSlide={(chat) => <LiveChatSlide chat={chat} />}
    slideWidth={screenWidth - 42 - gap}
    gap={gap}
    // All of them: the highest makes the height, and the page below must not move later.
    ahead={liveChatEvents.length}
    isReadOnly={!liveChatEvents.some(({ isLive, threadId }) => isLive && threadId)}
  />
);
