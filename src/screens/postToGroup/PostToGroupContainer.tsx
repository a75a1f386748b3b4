import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { isTooLong } from '@/components/composer/CharacterCounter';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import { AUTOCORRECTION_DELAY_MS } from '@/components/composer/useSubmittedState';
import { choosePhoto } from '@/components/menus/choosePhoto';
import { getFailureKind } from '@/lib/failures';
import { notificationEventBus, useAppEvent } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { pause } from '@/platform/pause';
import { useIsMounted } from '@/platform/useIsMounted';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { formatString, strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { authorProperties } from '@/services/comments/commentAnalytics';
import { useReturnedPhoto } from '@/services/drafts/reopenPhotoPage';
import { toPickedPhoto, type PendingPhoto, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedActivity } from '@/services/feeds/types';
import { closePage, closeStack } from '@/services/navigation/closePage';
import { goTo } from '@/services/navigation/goTo';
import { delayOverlaysWhileTyping } from '@/services/navigation/openOnPage';
import type { PartialGroup } from '@/services/navigation/routeParams';
import type { Screens } from '@/services/navigation/routes';
import { changeText } from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { useActions, useAppSelector, useMember, type GroupRecord } from '@/store';
import { PostToGroupScreen } from './PostToGroupScreen';
import { canPostInGroup, sendPost } from './sendPost';
import { usePostDraft } from './usePostDraft';

const { alerts, errors, groups: texts, labels } = strings;
const { CHAT_SCREEN_FROM_PUSH, CHATS, GROUP_CHAT_CHANNEL } = appEvents;
/** App events with these links open a page below the composer. All screens above that page close, so that it is visible. */
const closingLinks = new Set<string>([CHAT_SCREEN_FROM_PUSH, CHATS, GROUP_CHAT_CHANNEL]);

/**
 * If the member taps Post before choosing a group, the list of groups opens, and choosing one sends the post. This still works for
 * taps within this time after the list has started to close.
 */
const KEEP_POST_PENDING_MS = 1000;

/**
 * The latest edit of each post, by the post's id. An edit is an empty object that is only compared with others. If saving an edit
 * fails, it is only retried if it is still the latest one: otherwise it would overwrite the newer text.
 */
const latestEdits = new Map<string, object>();
onSessionEnd(() => latestEdits.clear()); // so that the next member isn't asked to retry an edit

/** Composer for new posts, and for editing the text of a post. */
export function PostToGroupContainer() {
  const navigation = useNavigation();
  const { key, params = {} } = useRoute<RouteProp<Screens, 'PostToGroupModal'>>();
  const { activityId, onEdit, showImageOptions = false } = params;
  const groups = useAppSelector(({ community }) => community.groups);
  const user = useMember('displayName', 'photos');
  const { editActivityText } = useActions();
  const isMounted = useIsMounted();
  /** Closes the composer. Screens that were opened over it stay open: the member may be writing there. */
  const close = () => {
    if (!isMounted()) return;
    if (navigation.isFocused()) Keyboard.dismiss();
    closePage({ navigation, key });
  };

  const input = useRef<FieldHandle>(null);
  const draft = usePostDraft(params);
  const { isEditing, text, photo, selectedGroup, isSending, hasUnsentContent } = draft;
  /** Whether the group is fixed: the page was opened for it, and no restored post belongs to another group. */
  const forumDesignated =
    Boolean(params.selectedGroup) &&
    !draft.isRestoredForOtherGroup &&
    selectedGroup?.id === params.selectedGroup?.id;
  const [isListShown, setIsListShown] = useState(false);
  /** Whether the post is sent as soon as a group is chosen, because the member has already tapped Post. */
  const isPostPending = useRef(false);
  /** Whether to open the phone verification when the list of groups has closed. */
  const shouldOpenVerification = useRef(false);
  const pendingPostTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A photo that was chosen, but is still being processed. If the member posts meanwhile, it is included. */
  const pendingPhoto = useRef<PendingPhoto>(undefined);

  const trimmedText = text.trim();
  const isEmpty = !trimmedText && (!photo || isEditing);
  const sendButtonDisabled =
    !draft.isChanged || isEmpty || isTooLong(trimmedText.length) || isSending;
  const focusWhenEmpty = () => {
    if (!text) input.current?.focus();
  };

  useAppEvent('APP_EVENT', ({ link = '' }) => {
    if (!closingLinks.has(link.split('/')[0] ?? '')) return;
    Keyboard.dismiss();
    closeStack(navigation);
  });

  const title = isEditing
    ? texts.editPostInGroup
    : forumDesignated
      ? texts.createPostInGroup
      : texts.postToGroup;
  // A post that is being sent isn't discarded by closing the composer: `sendPost` continues in the background.
  const hasContentToDiscard = hasUnsentContent && !isSending;
  const handleClose = useEffectEvent(async () => {
    // If the response to an earlier request was lost, the post may already be published.
    const isPosted = hasContentToDiscard && (await draft.checkIfPublished());
    if (!isMounted()) return;
    if (isPosted) QVAlerts.showToast(texts.isPosted);
    if (isPosted || !hasContentToDiscard) {
      close();
      return;
    }
    QVAlerts.showDestructiveAlertWithCancel(
      alerts.discardMessageTitle,
      alerts.discardMessageBody,
      alerts.discardMessageAffirmation,
      () => {
        draft.clear();
        close();
      },
    );
  });
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => (
        <NavBarButton
          aria-label={labels.close}
          icon={images.icons.crossClose}
          onPress={() => void handleClose()}
        />
      ),
      // As wide as the Close button, so that the title is centred.
      headerRight: () => <View style={{ width: 44 }} />,
    });
  }, [navigation, title]);

  const addPickedPhoto = (pickedPhoto: PickedPhoto) => {
    pendingPhoto.current = undefined;
    draft.setPhoto(pickedPhoto);
    focusWhenEmpty();
  };
  const addPhoto = () =>
    // Android may close the app while the member takes a photo. The composer then reopens with these parameters, and
    // `useReturnedPhoto` passes the photo.
    void choosePhoto(addPickedPhoto, { selectedGroup, showImageOptions: false }, (photoPromise) => {
      pendingPhoto.current = photoPromise;
      void photoPromise.then((pickedPhoto) => {
        if (!pickedPhoto && pendingPhoto.current === photoPromise) pendingPhoto.current = undefined;
      });
    });
  useReturnedPhoto((pickedPhoto) => addPickedPhoto(toPickedPhoto(pickedPhoto)));

  useEffect(() => {
    if (showImageOptions) addPhoto();
    else input.current?.focus();
    const question = member().auth.postToGroupsHintQuestion ?? texts.postToGroupsHintDefault;
    QVAnalytics.event(analyticsEvents.FEED.POST_TAPPED, { question });
    return () => clearTimeout(pendingPostTimer.current);
    // oxlint-disable-next-line react/exhaustive-deps -- only when the composer opens
  }, []);

  const setPostPending = (isPending: boolean) => {
    clearTimeout(pendingPostTimer.current);
    isPostPending.current = isPending;
  };

  function showGroups() {
    Keyboard.dismiss();
    setIsListShown(true);
  }

  function hideGroups() {
    setIsListShown(false);
    clearTimeout(pendingPostTimer.current);
    pendingPostTimer.current = setTimeout(() => setPostPending(false), KEEP_POST_PENDING_MS);
  }

  function verify() {
    shouldOpenVerification.current = true;
    hideGroups();
  }

  function onListClosed() {
    if (shouldOpenVerification.current) {
      goTo('PhoneVerificationCodeInputForUnverified', {
        forUnverifiedUser: true,
        from: analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON,
      });
    } else if (selectedGroup) focusWhenEmpty();
    shouldOpenVerification.current = false;
  }

  function post(group: PartialGroup | null) {
    setPostPending(true);
    if (!group) {
      showGroups();
    } else if (canPostInGroup(group)) {
      setPostPending(false);
      Keyboard.dismiss();
      draft.setIsSending(true);
      const newPost = { text, photo, group };
      void sendPost(newPost, draft.identity.current, pendingPhoto.current).then((unsentPost) => {
        if (!unsentPost) {
          const isInFront = isMounted() && navigation.isFocused();
          close();
          // Makes the lists scroll to the new post. Not if the member has left the composer: they may be reading a list by now.
          if (isInFront) notificationEventBus.trigger('POST_PUBLISHED', group.id);
          return;
        }
        draft.identity.current = unsentPost;
        draft.setIsSending(false);
      });
    } else {
      QVAlerts.showAlertWithRetry(
        errors.wereBummedToo,
        errors.postToFeed,
        () => {
          setPostPending(true);
          showGroups();
        },
        () => setPostPending(false),
      );
    }
  }

  function chooseGroup(group: GroupRecord) {
    draft.setSelectedGroup(group);
    const shouldPost = isPostPending.current;
    hideGroups();
    if (shouldPost) post(group);
  }

  async function save() {
    if (!trimmedText || !activityId || isSending) return;
    draft.setIsSending(true);
    const edit = {};
    latestEdits.set(activityId, edit);
    let updatedPost: unknown;
    try {
      updatedPost = await editActivityText(activityId, trimmedText);
      if (!updatedPost) throw new Error('Updating message failed.');
    } catch (failure) {
      draft.setIsSending(false);
      if (latestEdits.get(activityId) !== edit) return; // a newer edit exists, or the member has signed out
      const { messageSend, postIsGone, postSendIn, smallSnafuTryAgain, unknownForum } = errors;
      const titleWithGroup = formatString(postSendIn, selectedGroup?.name ?? unknownForum);
      if (getFailureKind(failure) === 'gone') {
        void refetchPosts([activityId]);
        if (isMounted()) void QVAlerts.showAlert(postIsGone, ''); // stays open, so that the text can be copied
        else void QVAlerts.showAlert(titleWithGroup, postIsGone);
        return;
      }
      QVErrorTracker.notify(failure);
      const title = isMounted() ? messageSend : titleWithGroup;
      QVAlerts.showAlertWithRetry(title, smallSnafuTryAgain, () => void save());
      return;
    }
    draft.clear();
    changeText(activityId, trimmedText);
    QVAnalytics.event(analyticsEvents.POST.POST_EDITED, {
      Forum: selectedGroup?.name,
      ...authorProperties(),
      Location: 'Forum',
      postType: 'Main',
    });
    onEdit?.(updatedPost as FeedActivity);
    close();
  }

  const send = () => (isEditing ? void save() : post(selectedGroup));
  /** After a wait, `send` itself would still have the text from before. */
  const latestSend = useRef(send);
  useLayoutEffect(() => {
    latestSend.current = send;
  });
  /** Closes the keyboard of a phone first, because this autocorrects the last word. */
  async function handlePressSend() {
    if (AUTOCORRECTION_DELAY_MS > 0) {
      Keyboard.dismiss();
      await pause(AUTOCORRECTION_DELAY_MS);
    }
    if (isMounted()) latestSend.current();
  }

  return (
    <PostToGroupScreen
      inputRef={input}
      autoFocus={isAndroid && !showImageOptions}
      forumDesignated={forumDesignated || isEditing}
      groups={groups}
      selectedGroup={selectedGroup}
      text={text}
      photo={photo}
      sendButtonDisabled={sendButtonDisabled}
      isEditing={isEditing}
      isSending={isSending}
      isListShown={isListShown}
      user={user}
      onChangeText={(newText) => {
        delayOverlaysWhileTyping();
        draft.setText(newText);
      }}
      onPressGroup={chooseGroup}
      onPressGroupsDropdown={showGroups}
      onListDismissed={hideGroups}
      onPressVerify={verify}
      onListClosed={onListClosed}
      onPressAddPhoto={addPhoto}
      onPressRemovePhoto={() => draft.setPhoto(null)}
      onPressSend={() => void handlePressSend()}
    />
  );
}
