/*
 * Places the match carousel as the header of the member list, so both scroll as one page. The
 * remaining props go to both components, which share the user and the callbacks for profiles and
 * chats. An optional hint floats above the list.
 */
import { View } from 'react-native';
import { QVTip } from '@/components/hints/QVTip';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { MatchCarousel, type MatchCarouselProps } from './MatchCarousel';
import { MemberList, type MemberListProps } from './MemberList';

/**
 * `header` is omitted because the screen builds it. The refresh and scroll props are omitted
 * because they return below under longer names that tell the list and the carousel apart.
 */
type Props = Omit<MemberListProps, 'header' | 'refreshing' | 'onScroll'> &
  Omit<MatchCarouselProps, 'style' | 'scrolledToRecommended'> & {
    communityListIsRefreshing?: boolean;
    onScrollCommunityList?: MemberListProps['onScroll'];
    /**
     * Concerns horizontal paging in the carousel, unlike `onScrollCommunityList`, which follows
     * the list.
     */
    carouselScrolledToRecommended?: MatchCarouselProps['scrolledToRecommended'];
    showProfileHint?: boolean;
    /**
     * Called when the hint is pressed, not when a member in the list is.
     */
    onPressUserProfile?: () => void;
    onProfileHintDismissed?: () => void;
  };

/** The list of all members, below the carousel of the member's own matches. */
export function CommunityScreen({
  communityListIsRefreshing,
  onScrollCommunityList,
  carouselScrolledToRecommended,
  showProfileHint = false,
  onPressUserProfile,
  onProfileHintDismissed,
  ...props
}: Props) {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <MemberList
        {...props}
        refreshing={communityListIsRefreshing}
        onScroll={onScrollCommunityList}
        header={() => (
          <MatchCarousel {...props} scrolledToRecommended={carouselScrolledToRecommended} />
        )}
      />
      {showProfileHint && (
        <QVTip
          autoShow
          triangleDirection="upLeft"
          onPress={onPressUserProfile}
          onDismiss={onProfileHintDismissed}
          style={styles.hint}
        >
          <QVText style={styles.action}>{strings.hints.tapAction}</QVText>
          {strings.hints.viewYourProfile}
        </QVTip>
      )}
    </View>
  );
}

/**
 * The hint is rendered after the list and has a high `zIndex`, so it stays on top of the header.
 */
const useStyles = createStyles({
  page: { flex: 1 },
  hint: { left: 7, top: 3, zIndex: 99999 },
  action: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
});
