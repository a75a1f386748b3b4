import type { LiveDiscussion } from 'quorvane-mendra-core';
import { screenWidth } from '@/resources/device';
import { strings } from '@/resources/strings';
import { SnapCarousel } from '@/components/cards/carousel/SnapCarousel';
import { LiveChatSlide } from './LiveChatSlide';

const gap = 3;

/** Carousel of the current and upcoming live chats. */
export const LiveChatCalendarSwiper = ({
  liveChatEvents,
}: {
  liveChatEvents: LiveDiscussion[];
}) => (
  <SnapCarousel
    label={strings.feed.liveChatCalendarTitle}
    data={liveChatEvents}
    keyExtractor={({ scheduledLiveDate, title }) => `${scheduledLiveDate} ${title}`}
    renderSlide={(chat) => <LiveChatSlide chat={chat} />}
    slideWidth={screenWidth - 42 - gap}
    gap={gap}
    // Render all slides: the highest one sets the height of the carousel, which must not change later.
    preloadCount={liveChatEvents.length}
    isReadOnly={!liveChatEvents.some(({ isLive, threadId }) => isLive && threadId)}
  />
);
