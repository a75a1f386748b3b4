/*
 * Lays out the composer for a group post: a scrolling area with the member's avatar, text field
 * and photo, a bar of actions that follows the keyboard, and the sheet for choosing a group. It
 * keeps no state of its own: values come in through the props, and taps and typing go back through
 * callbacks to `PostToGroupContainer`. While a post is being sent, the inputs are locked by
 * withholding their handlers or disabling them. The sheet stays mounted and opens and closes with
 * `isListShown`.
 */
import type { Ref } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FieldHandle } from '@/components/composer/fieldTypes';
import { GrowingField } from '@/components/composer/GrowingField';
import { PhotoPreview } from '@/components/composer/PhotoPreview';
import { KeyboardAwareScrollView, KeyboardStickyView } from '@/components/forms/keyboardViews';
import { AvatarImage } from '@/components/images/AvatarImage';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { PartialGroup } from '@/services/navigation/routeParams';
import type { GroupRecord, UserState } from '@/store';
import { ChooseGroupButton } from './ChooseGroupButton';
import { GroupsSheet } from './GroupsSheet';
import { PostToGroupActionsBar } from './PostToGroupActionsBar';

type Props = {
  inputRef: Ref<FieldHandle>;
  /** Opens Android's keyboard with the page. `focus` is too early for that: the field isn't in the window yet. */
  autoFocus: boolean;
  /** Whether the group is fixed. The button for choosing one is then hidden. */
  forumDesignated: boolean;
  groups: readonly GroupRecord[];
  /**
   * Null until a group is chosen. Sending is still possible then: the container opens the list of
   * groups instead.
   */
  selectedGroup: PartialGroup | null;
  /**
   * Untrimmed, and the bar gets this raw length, whereas the container checks the trimmed one: "Hi
   * " counts as 3 here and as 2 there.
   */
  text: string;
  /**
   * At most one photo: while it is set, `onPressAddPhoto` isn't passed on, so it must be removed
   * before another can be added.
   */
  photo: PickedPhoto | null;
  /**
   * True if the draft is unchanged, empty, too long or being sent. A missing group doesn't count.
   */
  sendButtonDisabled: boolean;
  isEditing: boolean;
  /** Disables all inputs until the response arrives. */
  isSending: boolean;
  /** Whether the list of groups is open. */
  isListShown: boolean;
  user: Pick<UserState, 'displayName' | 'photos'>;
  onChangeText: (text: string) => void;
  /**
   * Can also send the post at once, if the member tapped Post before choosing a group.
   */
  onPressGroup: (group: GroupRecord) => void;
  onPressGroupsDropdown: () => void;
  /**
   * Only starts closing the list. The container opens the verification in `onListClosed`, so that
   * callback must still follow.
   */
  onPressVerify: () => void;
  /** Called when the list of groups starts to close. */
  onListDismissed: () => void;
  /** Called when the list of groups has closed. */
  onListClosed: () => void;
  onPressAddPhoto: () => void;
  onPressRemovePhoto: () => void;
  onPressSend: () => void;
};

/** Page of the composer, without its logic. */
export function PostToGroupScreen({
  inputRef,
  autoFocus,
  forumDesignated,
  groups,
  selectedGroup,
  text,
  photo,
  sendButtonDisabled,
  isEditing,
  isSending,
  isListShown,
  user,
  onChangeText,
  onPressGroup,
  onPressGroupsDropdown,
  onPressVerify,
  onListDismissed,
  onListClosed,
  onPressAddPhoto,
  onPressRemovePhoto,
  onPressSend,
}: Props) {
  const styles = useStyles();
  // Used twice: the padding lifts the whole page above the bottom inset, and the offset takes the
  // same amount back while the keyboard is open. With an inset of 34, the bar would otherwise
  // float 34 above the keyboard.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <KeyboardAwareScrollView
        bottomOffset={120}
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        {!forumDesignated && (
          <ChooseGroupButton
            selectedGroup={selectedGroup}
            disabled={isSending}
            onPress={onPressGroupsDropdown}
          />
        )}
        <View aria-busy={isSending} style={[styles.row, isSending && styles.dimmed]}>
          <AvatarImage source={user.photos[0]} style={styles.avatar} />
          <View style={styles.column}>
            <GrowingField
              ref={inputRef}
              autoFocus={autoFocus}
              text={text}
              editable={!isSending}
              onChangeText={onChangeText}
              placeholder={formatString(
                strings.groups.chooseGroupInputPlaceholder,
                user.displayName ?? '',
              )}
              minHeight={photo ? 50 : 60}
              {...qvTestID(testIds.POSTING_MESSAGE)}
            />
            {photo && (
              <PhotoPreview
                photo={photo}
                onRemove={isSending ? undefined : onPressRemovePhoto}
                style={styles.photo}
              />
            )}
          </View>
        </View>
      </KeyboardAwareScrollView>
      <KeyboardStickyView offset={{ opened: bottom }}>
        <PostToGroupActionsBar
          textLength={text.length}
          sendButtonDisabled={sendButtonDisabled}
          isEditing={isEditing}
          onPressAddPhoto={photo || isEditing || isSending ? undefined : onPressAddPhoto}
          onPressSend={onPressSend}
        />
      </KeyboardStickyView>
      <GroupsSheet
        isOpen={isListShown}
        groups={groups}
        onPressGroup={onPressGroup}
        onPressVerify={onPressVerify}
        onDismiss={onListDismissed}
        onSheetClosed={onListClosed}
      />
    </View>
  );
}

/**
 * The large bottom padding of `content` lets the end of a long post scroll clear of the bar, which
 * moves up over the scroll view with the keyboard.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  scroll: { flex: 1 },
  content: { paddingBottom: 150 },
  row: { flexDirection: 'row', paddingTop: 12, paddingLeft: 16 },
  dimmed: { opacity: 0.6 },
  avatar: { width: 40, height: 40 },
  column: { flex: 1, paddingRight: 2 },
  photo: { height: 160, marginTop: 4, marginHorizontal: 14 },
});
