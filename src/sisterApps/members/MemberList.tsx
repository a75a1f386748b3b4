/*
 * Renders a scrolling list with up to two sections, the members online and the rest, above a
 * footer spinner and an ad. Members, loading flags and callbacks come in as props; the component
 * itself keeps only the consent answer, the space reserved for the ad and the latest content
 * height. That height is recorded whenever the content is laid out and passed on with scroll
 * events, so the receiver can work out how close the end is. The ad is mounted only once the
 * consent status has resolved to true.
 */
import { useScrollToTop } from '@react-navigation/native';
import { useEffect, useRef, useState, type ReactElement } from 'react';
import {
  ActivityIndicator,
  SectionList,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type SectionListProps,
} from 'react-native';
import { LB } from '@/components/ads/LB';
import { QVText } from '@/components/QVText';
import { QVConfig } from '@/config/QVConfig';
import type { MemberProfile } from '@/lib/memberRecords';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenHeight } from '@/resources/device';
import { strings } from '@/resources/strings';
import { QVConsent } from '@/services/consent/QVConsent';
import type { PagedMemberList, UserState } from '@/store';
import { ProfileListItem } from './ProfileListItem';

/**
 * The componentId travels with the section into its rows, which pass it on as the source when a
 * profile is opened or a hello is sent. That is how the callbacks can tell the two lists apart.
 */
interface Section {
  title: string;
  componentId: string;
  data: MemberProfile[];
}

export interface MemberListProps {
  onlineUsers?: Pick<PagedMemberList, 'users'>;
  communityUsers?: Pick<PagedMemberList, 'users'>;
  /**
   * When false, communityUsers are not shown, but they still count when deciding whether the list
   * is short.
   */
  showAllMembers?: boolean;
  header?: () => ReactElement;
  openUserProfile?: (member: MemberProfile, isFromList: boolean, source: string) => void;
  onPressHello?: (member: MemberProfile, source: string) => void;
  /** The signed-in member. */
  user: UserState;
  /** Whether more members are loading. */
  lazyLoadingSpinner?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
  /**
   * The second argument is the height from the latest content layout, or 0 if none has happened
   * yet.
   */
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>, contentHeight: number) => void;
  onViewableItemsChanged?: SectionListProps<MemberProfile, Section>['onViewableItemsChanged'];
  tabHasAppeared?: boolean;
  lbAdLoaded?: () => void;
  onShowAdPolicies?: () => void;
}

/** Space below the list, so that the ad doesn't cover the last members. */
const AD_HEIGHT = 80;
const { community } = strings;
/**
 * Kept at module level so that each render passes the same object, since React Native's lists
 * don't support changing this setting while mounted. Nothing counts as viewable before the first
 * interaction; after that, an item must be fully visible or cover half of the viewport.
 */
const viewability = { waitForInteraction: true, viewAreaCoveragePercentThreshold: 50 };

/** A list of the members online, followed by all others. */
export function MemberList({
  onlineUsers,
  communityUsers,
  showAllMembers = false,
  header,
  openUserProfile,
  onPressHello,
  user,
  lazyLoadingSpinner = false,
  refreshing = false,
  onRefresh,
  onScroll,
  onViewableItemsChanged,
  tabHasAppeared = false,
  lbAdLoaded,
  onShowAdPolicies,
}: MemberListProps) {
  const styles = useStyles();
  const { $primary, $refreshControl } = useStyleVariables();
  const list = useRef<SectionList<MemberProfile, Section>>(null);
  // A ref instead of state: the scroll handler needs the newest value, but a change in height
  // needs no new render.
  const contentHeight = useRef(0);
  const [hasConsent, setHasConsent] = useState(false);
  // Stays 0 until the ad reports that it has loaded, so no gap appears for an ad that isn't there.
  const [bottomPadding, setBottomPadding] = useState(0);
  // Tapping the tab that is already active scrolls the list to the top. The cast affects only the
  // type check, not the value.
  useScrollToTop(list as unknown as Parameters<typeof useScrollToTop>[0]);

  // Asks for the consent status once per mount. The flag stops a late answer from setting state
  // after unmounting, and any answer other than exactly true keeps the ad out.
  useEffect(() => {
    let isMounted = true;
    void QVConsent.getConsentStatus().then((status) => {
      if (isMounted) setHasConsent(status === true);
    });
    return () => {
      isMounted = false;
    };
  }, []);

  const online = onlineUsers?.users ?? [];
  const others = communityUsers?.users ?? [];
  // Empty sections are dropped, because their heading would otherwise stand above nothing. With 3
  // members online and showAllMembers false, only the first section remains.
  const sections: Section[] = [
    {
      title: community.onlineNow,
      componentId: constants.COMPONENT_COMMUNITY_ONLINE_LIST,
      data: online,
    },
    {
      title: community.allMembers,
      componentId: constants.COMPONENT_COMMUNITY_ALL_MEMBERS_LIST,
      data: showAllMembers ? others : [],
    },
  ].filter(({ data }) => data.length > 0);
  // Below a short list, the footer with the loading indicator is as high as the screen.
  const isListShort = online.length < constants.ONLINE_USER_PER_PAGE && others.length === 0;
  // Serves both scrolling and the end of a drag. Scroll events are throttled, so the extra call at
  // the end of a drag reports the position where the finger lifted.
  const handleScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) =>
    onScroll?.(event, contentHeight.current);

  return (
    <View style={styles.page}>
      <SectionList
        ref={list}
        sections={sections}
        keyExtractor={({ oauthId }, index) => oauthId ?? String(index)}
        stickySectionHeadersEnabled={false}
        renderSectionHeader={({ section }) => (
          <QVText role="heading" style={styles.title}>
            {section.title}
          </QVText>
        )}
        renderItem={({ item, section }) => (
          <ProfileListItem
            user={item}
            loggedInUser={user}
            componentId={section.componentId}
            openUserProfile={openUserProfile}
            onPressHello={onPressHello}
          />
        )}
        ListHeaderComponent={header?.()}
        ListFooterComponent={
          lazyLoadingSpinner ? (
            <View style={[styles.spinner, isListShort && { paddingBottom: screenHeight }]}>
              <ActivityIndicator size="large" color={$primary} />
            </View>
          ) : undefined
        }
        scrollEnabled={!refreshing}
        scrollEventThrottle={100}
        onScroll={handleScroll}
        onScrollEndDrag={handleScroll}
        onContentSizeChange={(_, height) => {
          contentHeight.current = height;
        }}
        onViewableItemsChanged={onViewableItemsChanged}
        viewabilityConfig={viewability}
        refreshControl={
          <RefreshControl
            refreshing={refreshing}
            tintColor={$refreshControl}
            onRefresh={onRefresh}
          />
        }
      />
      {hasConsent && (
        <>
          <View style={{ height: bottomPadding }} />
          <LB
            adUnitID={`${QVConfig.get('adUnitID')}/${constants.AD_UNIT_ID_MEMBERS}`}
            user={user}
            show={tabHasAppeared}
            stickyLB
            showCloseButton
            isVisible
            adLoaded={() => {
              setBottomPadding(AD_HEIGHT);
              lbAdLoaded?.();
            }}
            removeAdditionalPaddingForLB={() => setBottomPadding(0)}
            onShowAdPolicies={onShowAdPolicies}
          />
        </>
      )}
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  title: {
    paddingTop: 24,
    paddingBottom: 8,
    paddingHorizontal: 16,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
  },
  spinner: { paddingVertical: 24 },
});
