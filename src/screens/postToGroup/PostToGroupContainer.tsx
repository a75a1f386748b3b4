import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { isTooLong } from '@/components/composer/CharacterCounter';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import { choosePhoto } from '@/components/menus/choosePhoto';
import { kindOf } from '@/lib/failures';
import { notificationEventBus, useAppEvent } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useIsHere } from '@/platform/useIsHere';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { images } from '@/resources/images';
import { formatString, strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { authorProperties } from '@/services/comments/reports';
import { useReturnedPhoto } from '@/services/drafts/photoPlace';
import { toPickedPhoto, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedActivity } from '@/services/feeds/types';
import { goTo } from '@/services/navigation/goTo';
import type { KnownGroup } from '@/services/navigation/routeParams';
import type { Screens } from '@/services/navigation/routes';
import { changeText } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { useActions, useAppSelector, useMember, type GroupRecord } from '@/store';
import { PostToGroupScreen } from './PostToGroupScreen';
import { mayPostIn, sendPost } from './sendPost';
import { usePostDraft } from './usePostDraft';

const { alerts, errors, groups: texts, labels } = strings;
const { CHAT_SCREEN_FROM_PUSH, CHATS, GROUP_CHAT_CHANNEL } = appEvents;
/** What is opened by these would lie under the composer. */
const leadsAway = new Set<string>([CHAT_SCREEN_FROM_PUSH, CHATS, GROUP_CHAT_CHANNEL]);

/** So long after the list of groups was left, a chosen group still means "post it there". */
const POST_ON_CHOICE = 1000;

/** The last edit of each post that was to be saved. */
const newestEdits = new Map<string, object>();
onSessionEnd(() => newestEdits.clear()); // "Retry" would be the next member's

/** Closes the composer and what was opened from it, whatever lies over or under them by now. Once it is closed, nothing else. */
function useClose(isHere: () => boolean) {
  const navigation = useNavigation();
  return () => {
    if (!isHere()) return;
    Keyboard.dismiss();
    const around = navigation.getParent();
    around?.dispatch({ ...StackActions.pop(), target: around.getState().key });
  };
}

/** Where a post is written, and its text changed later. */
export function PostToGroupContainer() {
  const navigation = useNavigation();
  const { params = {} } = useRoute<RouteProp<Screens, 'PostToGroupModal'>>();
  const { activityId, onEdit, showImageOptions = false } = params;
  const groups = useAppSelector(({ community }) => community.groups);
  const user = useMember('displayName', 'photos');
  const { editActivityText } = useActions();
  const isHere = useIsHere();
  const close = useClose(isHere);

  const input = useRef<FieldHandle>(null);
  const draft = usePostDraft(params);
  const { isEditing, text, photo, selectedGroup, isSending, isUnsent } = draft;
  const forumDesignated =
    Boolean(params.selectedGroup) &&
    !draft.hadOtherGroup &&
    selectedGroup?.id === params.selectedGroup?.id;
  const [isListShown, setIsListShown] = useState(false);
  /** The button was pressed before there was a group. */
  const isWaiting = useRef(false);
  /** The proof of the phone opens once the list of groups has left. */
  const isVerifying = useRef(false);
  const stopWaiting = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A photo that was chosen takes a moment until it is there. Whoever posts meanwhile means to send it. */
  const comingPhoto = useRef<Promise<PickedPhoto | undefined>>(undefined);

  const trimmed = text.trim();
  const isEmpty = !trimmed && (!photo || isEditing);
  const sendButtonDisabled = !draft.isChanged || isEmpty || isTooLong(trimmed.length) || isSending;
  const focusWhenEmpty = () => {
    if (!text) input.current?.focus();
  };

  useAppEvent('APP_EVENT', ({ link = '' }) => {
    if (leadsAway.has(link.split('/')[0] ?? '')) close();
  });

  const title = isEditing
    ? texts.editPostInGroup
    : forumDesignated
      ? texts.createPostInGroup
      : texts.postToGroup;
  const isWritten = isUnsent && !isSending;
  const leave = useEffectEvent(async () => {
    const isPosted = isWritten && (await draft.isPublished());
    if (!isHere()) return;
    if (isPosted) QVAlerts.showToast(texts.isPosted);
    if (isPosted || !isWritten) {
      close();
      return;
    }
    QVAlerts.showDestructiveAlertWithCancel(
      alerts.discardMessageTitle,
      alerts.discardMessageBody,
      alerts.discardMessageAffirmation,
      () => {
        draft.forget();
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
          onPress={() => void leave()}
        />
      ),
      headerRight: () => <View style={{ width: 44 }} />,
    });
  }, [navigation, title]);

  const takePhoto = (picked: PickedPhoto) => {
    comingPhoto.current = undefined;
    draft.setPhoto(picked);
    focusWhenEmpty();
  };
  const addPhoto = () =>
    void choosePhoto(takePhoto, { selectedGroup, showImageOptions: false }, (coming) => {
      comingPhoto.current = coming;
    });
  useReturnedPhoto((picked) => takePhoto(toPickedPhoto(picked)));

  useEffect(() => {
    if (showImageOptions) addPhoto();
    else input.current?.focus();
    const question = member().auth.postToGroupsHintQuestion ?? texts.postToGroupsHintDefault;
    QVAnalytics.event(analyticsEvents.FEED.POST_TAPPED, { question });
    return () => clearTimeout(stopWaiting.current);
    // oxlint-disable-next-line react/exhaustive-deps -- when it opens
  }, []);

  const setWaiting = (isDue: boolean) => {
    clearTimeout(stopWaiting.current);
    isWaiting.current = isDue;
  };

  function showGroups() {
    Keyboard.dismiss();
    setIsListShown(true);
  }

  function hideGroups() {
    setIsListShown(false);
    clearTimeout(stopWaiting.current);
    stopWaiting.current = setTimeout(() => setWaiting(false), POST_ON_CHOICE);
  }

  function verify() {
    isVerifying.current = true;
    hideGroups();
  }

  function onListGone() {
    if (isVerifying.current) {
      goTo('PhoneVerificationCodeInputForUnverified', {
        forUnverifiedUser: true,
        from: analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON,
      });
    } else if (selectedGroup) focusWhenEmpty();
    isVerifying.current = false;
  }

  function post(group: KnownGroup | null) {
    setWaiting(true);
    if (!group) {
      showGroups();
    } else if (mayPostIn(group)) {
      setWaiting(false);
      Keyboard.dismiss();
      draft.setIsSending(true);
      const written = { text, photo, group };
      void sendPost(written, draft.identity.current, comingPhoto.current).then((kept) => {
        if (!kept) {
          const isOpen = isHere();
          close();
          if (isOpen) notificationEventBus.trigger('POST_PUBLISHED', group.id);
          return;
        }
        draft.identity.current = kept;
        draft.setIsSending(false);
      });
    } else {
      QVAlerts.showAlertWithRetry(
        errors.wereBummedToo,
        errors.postToFeed,
        () => {
          setWaiting(true);
          showGroups();
        },
        () => setWaiting(false),
      );
    }
  }

  function chooseGroup(group: GroupRecord) {
    draft.setSelectedGroup(group);
    const isDue = isWaiting.current;
    hideGroups();
    if (isDue) post(group);
  }

  async function save() {
    if (!trimmed || !activityId || isSending) return;
    draft.setIsSending(true);
    const edit = {};
    newestEdits.set(activityId, edit);
    let edited: unknown;
    try {
      edited = await editActivityText(activityId, trimmed);
      if (!edited) throw new Error('Updating message failed.');
    } catch (failure) {
      draft.setIsSending(false);
      if (newestEdits.get(activityId) !== edit) return; // sent again, it would undo the newer one
      const { messageSend, postIsGone, postSendIn, smallSnafuTryAgain, unknownForum } = errors;
      const titleElsewhere = formatString(postSendIn, selectedGroup?.name ?? unknownForum);
      if (kindOf(failure) === 'gone') {
        void readAgain([activityId]);
        if (isHere()) void QVAlerts.showAlert(postIsGone, ''); // what was written can still be copied
        else void QVAlerts.showAlert(titleElsewhere, postIsGone);
        return;
      }
      QVErrorTracker.notify(failure);
      const title = isHere() ? messageSend : titleElsewhere;
      QVAlerts.showAlertWithRetry(title, smallSnafuTryAgain, () => void save());
      return;
    }
    draft.forget();
    changeText(activityId, trimmed);
    QVAnalytics.event(analyticsEvents.POST.POST_EDITED, {
      Forum: selectedGroup?.name,
      ...authorProperties(),
      Location: 'Forum',
      postType: 'Main',
    });
    onEdit?.(edited as FeedActivity);
    close();
  }

  return (
    <PostToGroupScreen
      inputRef={input}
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
      onChangeText={draft.setText}
      onPressGroup={chooseGroup}
      onPressGroupsDropdown={showGroups}
      onListDismissed={hideGroups}
      onPressVerify={verify}
      onListGone={onListGone}
      onPressAddPhoto={addPhoto}
      onPressRemovePhoto={() => draft.setPhoto(null)}
      onPressSend={() => (isEditing ? void save() : post(selectedGroup))}
    />
  );
}
