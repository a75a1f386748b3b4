import { useHeaderHeight } from '@react-navigation/elements';
import {
  StackActions,
  useIsFocused,
  useNavigation,
  useRoute,
  type RouteProp,
} from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NavBarNotificationsButton } from '@/components/buttons/NavBarNotificationsButton';
import { KeyboardAvoidingView } from '@/components/forms/keyboardViews';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { PictureViewer } from '@/components/images/PictureViewer';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from '@/components/pushOptIn/EnableNotificationsBar';
import { NotFoundPage } from '@/components/states/PageNotice';
import { useAppEvent } from '@/platform/eventBus';
import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { useImpressions } from '@/services/analytics/useImpressions';
import type { SentComment } from '@/services/comments/types';
import type { FeedActivity, FeedReaction, FeedUser } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { goBackOr } from '@/services/navigation/goBackOr';
import { goTo } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { useCloseWhen } from '@/services/navigation/useCloseWhen';
import { getCurrentRecord } from '@/services/posts/postCache';
import { useIsDeleted } from '@/services/posts/useRecord';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useAppSelector, useMember } from '@/store';
import { createComposer } from './createComposer';
import { getScrollTarget, readThreadParams } from './readThreadParams';
import { ThreadInput } from './ThreadInput';
import { ThreadList, type ThreadListHandle } from './ThreadList';
import { useThread } from './useThread';
import { useThreadCards } from './useThreadCards';
import { useThreadVisit } from './useThreadVisit';

type Params = ReturnType<typeof readThreadParams>;

const { GROUP_CHANNEL, GROUP_THREAD } = analyticsEvents.GROUPS_NOTIFICATIONS.FROM;
const { GROUPS_CHAT_PUSH_OPTIN } = constants;
const { errors } = strings;
const { GROUP_CHAT_CHANNEL, GROUP_CHAT_FROM_BLOCK, GROUP_CHAT_FROM_REPORT } = appEvents;
const threadLinkTargets: string[] = [
  GROUP_CHAT_CHANNEL,
  GROUP_CHAT_FROM_BLOCK,
  GROUP_CHAT_FROM_REPORT,
];

function useThreadHeader({ title, postId, isFromNotifications }: Params): void {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const openNotifications = async () => {
      await dismissKeyBoard();
      // The thread was opened from the list of notifications, which is the first screen of this stack.
      if (isFromNotifications) navigation.dispatch(StackActions.popToTop());
      else goTo('GroupNotificationsModal', { from: postId ? GROUP_THREAD : GROUP_CHANNEL });
    };
    navigation.setOptions({
      title,
      headerRight: () => (
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <PodcastPlayerButton />
          <NavBarNotificationsButton onPress={() => void openNotifications()} />
        </View>
      ),
    });
  }, [navigation, title, postId, isFromNotifications]);
}

/** Scrolls to a comment of this thread that a push notification or a link refers to. */
function useThreadEvents(postId: string, scrollToReaction: (reaction: FeedReaction) => void): void {
  useAppEvent('APP_EVENT', ({ link = '', payload }) => {
    const [target = ''] = link.split('/');
    const linkedRecord = (payload ?? {}) as { activityId?: string; activity?: FeedActivity };
    const reaction = linkedRecord.activityId === postId && linkedRecord.activity?.reaction;
    if (reaction && threadLinkTargets.includes(target)) scrollToReaction(reaction);
  });
}

/**
 * Returns the notice that replaces the thread if the post was deleted, or if one of its author and the signed-in member has blocked
 * the other. Without focus, returns undefined: otherwise the content would change visibly while the screen closes.
 */
function useNotice(postId: string, author: FeedUser | undefined): string | undefined {
  const isPostDeleted = useIsDeleted(postId);
  const isAuthorBlocked = useAppSelector(({ user }) => isBlocked(author?.id, user));
  const isInFront = useIsFocused();
  if (!isInFront) return undefined;
  return isPostDeleted ? errors.postIsGone : isAuthorBlocked ? errors.postIsHidden : undefined;
}

function Thread({ params }: { params: Params }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const insets = useSafeAreaInsets();
  const headerHeight = useHeaderHeight();
  const { postId, startAt, groupType, homeOrForum } = params;
  const [viewerImageUrl, setViewerImageUrl] = useState('');
  const list = useRef<ThreadListHandle>(null);
  const pushBar = useRef<EnableNotificationsBarHandle>(null);
  const user = useMember('photos', 'blockedUserIds');
  const trackImpressions = useImpressions();
  const closeScreen = () => {
    // On a slow connection, the member may be on another screen by the time the post is deleted.
    if (navigation.isFocused()) goBackOr('Tabs', navigation);
  };

  const { state, store } = useThread({
    ...params,
    onComment: (comment) => list.current?.handleNewComment(comment, false), // by another member
    closeScreen,
  });
  // Links only contain the post's id. The group is then known from the loaded post.
  const { feedId = state.post?.feedId, feedName = state.post?.feedName } = params;
  const onSent = (sent: SentComment) => {
    if (sent.kind !== 'edit') {
      store.receive(sent.reaction);
      list.current?.handleNewComment(sent.reaction, true);
    }
    const barCheck = PushNotificationService.checkEnableNotificationsBar(GROUPS_CHAT_PUSH_OPTIN);
    void barCheck.then((shouldShow) => shouldShow && pushBar.current?.show());
  };
  const [composer] = useState(() => createComposer(params.reply));
  const cardProps = useThreadCards({
    store,
    feedId,
    feedName,
    groupType,
    homeOrForum,
    composer,
    openPicture: setViewerImageUrl,
    closeScreen,
  });
  const author = state.post?.actor;
  const notice = useNotice(postId, author);
  // Closes the screen if the signed-in member blocks the author. If the author blocks the member, a notice is shown. If the member
  // hides the author's posts, only the post's card disappears: its thread may contain replies to the member.
  useCloseWhen(author && user.blockedUserIds.includes(author.id));
  useThreadHeader(params);
  useThreadVisit(params);
  useThreadEvents(postId, (reaction) => list.current?.show(getScrollTarget(reaction)));

  return (
    <KeyboardAvoidingView
      behavior="padding"
      // Without the bottom inset, because the keyboard covers it.
      keyboardVerticalOffset={headerHeight - insets.bottom}
      style={styles.page}
    >
      <View style={[styles.page, { paddingBottom: insets.bottom }]}>
        <EnableNotificationsBar
          ref={pushBar}
          title={strings.pushOptIn.groupsHeader}
          analyticsConstants={analyticsEvents.ENABLE_NOTIFICATIONS_BAR.GROUPS_MESSAGE}
          actionID={GROUPS_CHAT_PUSH_OPTIN}
          user={user}
        />
        {notice ? (
          <View style={styles.page}>
            <NotFoundPage text={notice} onGoBack={closeScreen} />
          </View>
        ) : (
          <ThreadList
            ref={list}
            postId={postId}
            thread={state}
            store={store}
            startAt={startAt}
            cardProps={cardProps}
            onSeen={trackImpressions}
          />
        )}
        <ThreadInput
          postId={postId}
          composer={composer}
          cardProps={cardProps}
          isClosed={notice !== undefined}
          onSend={() =>
            composer.send({
              activity: getCurrentRecord(state.post ?? { id: postId }),
              feedId,
              feedName,
            })
          }
          onSent={onSent}
        />
      </View>
      {viewerImageUrl ? (
        <PictureViewer source={viewerImageUrl} onClose={() => setViewerImageUrl('')} />
      ) : null}
    </KeyboardAvoidingView>
  );
}

/** A post with its comments, and a composer for new ones. */
export function GroupThreadContainer() {
  const navigation = useNavigation();
  const route = useRoute<RouteProp<Screens, 'GroupThreadContainer'>>();
  const params = readThreadParams(route.params);
  const { postId, startAt, reply } = params;
  const hasPostIdParam = route.params?.postId === postId;
  // Adds the post's id to the URL. A browser reload needs it, because the post's record in the parameters is lost then.
  useEffect(() => {
    if (!hasPostIdParam) navigation.setParams({ postId });
  }, [navigation, hasPostIdParam, postId]);
  // When navigating from one thread to another, the screen may be reused. The key remounts its content.
  return <Thread key={JSON.stringify([postId, startAt, reply?.member.id])} params={params} />;
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
