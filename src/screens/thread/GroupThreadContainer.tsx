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
import { GonePage } from '@/components/states/PageNotice';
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
import { isOutOfSight } from '@/services/members/isBlocked';
import { goBackOr } from '@/services/navigation/goBackOr';
import { goTo } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { useClosing } from '@/services/navigation/useClosing';
import { currentRecord } from '@/services/posts/posts';
import { useIsGone } from '@/services/posts/useRecord';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useAppSelector, useMember } from '@/store';
import { createComposer } from './createComposer';
import { placeOf, readThreadParams } from './readThreadParams';
import { ThreadInput } from './ThreadInput';
import { ThreadList, type ThreadListHandle } from './ThreadList';
import { useThread } from './useThread';
import { useThreadCards } from './useThreadCards';
import { useThreadReports } from './useThreadReports';

type Params = ReturnType<typeof readThreadParams>;

const { GROUP_CHANNEL, GROUP_THREAD } = analyticsEvents.GROUPS_NOTIFICATIONS.FROM;
const { GROUPS_CHAT_PUSH_OPTIN } = constants;
const { errors } = strings;
const { GROUP_CHAT_CHANNEL, GROUP_CHAT_FROM_BLOCK, GROUP_CHAT_FROM_REPORT } = appEvents;
const leadingHere: string[] = [GROUP_CHAT_CHANNEL, GROUP_CHAT_FROM_BLOCK, GROUP_CHAT_FROM_REPORT];

function useThreadHeader({ title, postId, isFromNotifications }: Params): void {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const openNotifications = async () => {
      await dismissKeyBoard();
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

/** Leads on to a comment of this thread that a push or a link names. */
function useThreadEvents(postId: string, show: (reaction: FeedReaction) => void): void {
  useAppEvent('APP_EVENT', ({ link = '', payload }) => {
    const [target = ''] = link.split('/');
    const named = (payload ?? {}) as { activityId?: string; activity?: FeedActivity };
    const reaction = named.activityId === postId && named.activity?.reaction;
    if (reaction && leadingHere.includes(target)) show(reaction);
  });
}

/** Why there is nothing to read. One that is closing, because its post was just deleted or its author blocked, goes as it is. */
function useNotice(postId: string, author: FeedUser | undefined): string | undefined {
  const isGone = useIsGone(postId);
  const isHidden = useAppSelector(({ user }) => isOutOfSight(author?.id, user));
  const isInFront = useIsFocused();
  if (!isInFront) return undefined;
  return isGone ? errors.postIsGone : isHidden ? errors.postIsOutOfSight : undefined;
}

function Thread({ params }: { params: Params }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const insets = useSafeAreaInsets();
  const headerHeight = useHeaderHeight();
  const { postId, startAt, groupType, homeOrForum } = params;
  const [picture, setPicture] = useState('');
  const list = useRef<ThreadListHandle>(null);
  const pushBar = useRef<EnableNotificationsBarHandle>(null);
  const user = useMember('photos', 'blockedUserIds', 'hiddenUserIds');
  const see = useImpressions();
  const leave = () => goBackOr('Tabs', navigation);

  const { state, store } = useThread({
    ...params,
    onComment: (comment) => list.current?.announce(comment, false),
    leave,
  });
  // A link names the post alone.
  const { feedId = state.post?.feedId, feedName = state.post?.feedName } = params;
  const onSent = (sent: SentComment) => {
    if (sent.kind !== 'edit') {
      store.receive(sent.reaction);
      list.current?.announce(sent.reaction, true);
    }
    const isDue = PushNotificationService.checkEnableNotificationsBar(GROUPS_CHAT_PUSH_OPTIN);
    void isDue.then((is) => is && pushBar.current?.show());
  };
  const [composer] = useState(() => createComposer(params.reply));
  const card = useThreadCards({
    store,
    feedId,
    feedName,
    groupType,
    homeOrForum,
    composer,
    openPicture: setPicture,
    leave,
  });
  const author = state.post?.actor;
  const notice = useNotice(postId, author);
  // Whoever blocks the author, or hides their posts, has nothing more to do here. Who is blocked by them gets the notice.
  const { blockedUserIds, hiddenUserIds } = user;
  useClosing(author && [...blockedUserIds, ...hiddenUserIds].includes(author.id));
  useThreadHeader(params);
  useThreadReports(params);
  useThreadEvents(postId, (reaction) => list.current?.show(placeOf(reaction)));

  return (
    <KeyboardAvoidingView
      behavior="padding"
      // The keyboard covers the space that is kept at the bottom edge.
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
            <GonePage text={notice} onGoBack={leave} />
          </View>
        ) : (
          <ThreadList
            ref={list}
            postId={postId}
            thread={state}
            store={store}
            startAt={startAt}
            card={card}
            onSeen={see}
          />
        )}
        <ThreadInput
          postId={postId}
          composer={composer}
          card={card}
          isClosed={notice !== undefined}
          onSend={() =>
            composer.send({
              activity: currentRecord(state.post ?? { id: postId }),
              feedId,
              feedName,
            })
          }
          onSent={onSent}
        />
      </View>
      {picture ? <PictureViewer source={picture} onClose={() => setPicture('')} /> : null}
    </KeyboardAvoidingView>
  );
}

/** A post with all that was said about it, and the place to say something. */
export function GroupThreadContainer() {
  const navigation = useNavigation();
  const route = useRoute<RouteProp<Screens, 'GroupThreadContainer'>>();
  const params = readThreadParams(route.params);
  const { postId, startAt, reply } = params;
  const isNamed = route.params?.postId === postId;
  useEffect(() => {
    if (!isNamed) navigation.setParams({ postId });
  }, [navigation, isNamed, postId]);
  // Who is led here from another thread gets this one, not the other with new parameters.
  return <Thread key={JSON.stringify([postId, startAt, reply?.member.id])} params={params} />;
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
