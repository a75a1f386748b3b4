/*
 * Shows the groups in which a new post can be made, under a header with a title and a close
 * button. The list filters the groups it is given on each render, and a tap on a row hands that
 * group to the caller. If nothing is left after filtering, unverified members get an offer to
 * verify their account instead.
 */
import { FlatList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { GroupsListRow } from '@/components/groups/GroupsListRow';
import { QVText } from '@/components/QVText';
import { EmptyPage } from '@/components/states/PageNotice';
import { activeForumsForNewPosts } from '@/lib/groupRules';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { useAppSelector, type GroupRecord } from '@/store';

type Props = {
  /**
   * May include groups that don't accept posts, since `activeForumsForNewPosts` filters them
   * below. An empty result shows `NoGroups`.
   */
  groups: readonly GroupRecord[];
  onPressGroup: (group: GroupRecord) => void;
  onPressDismissList: () => void;
  onPressVerify: () => void;
};

/** Shown if the list is empty. Unverified members can't post in any group, so this offers to verify their phone number. */
function NoGroups({ onPressVerify }: Pick<Props, 'onPressVerify'>) {
  const role = useAppSelector(({ user }) => user.permissions.roleName);
  // Other roles see an empty list without a notice, because verifying wouldn't give them a group.
  if (role !== constants.ROLE_NAME_UNVERIFIED_USER) return null;
  return (
    <EmptyPage
      text={strings.groups.unverifiedText}
      action={strings.profile.verifyMyAccount}
      onPress={onPressVerify}
    />
  );
}

/** List of the groups that accept new posts. */
export function PostToGroupsList({
  groups,
  onPressGroup,
  onPressDismissList,
  onPressVerify,
}: Props) {
  const styles = useStyles();
  // The rows take their background as a prop, so they need the value itself. It is the same
  // variable as in the `list` style, so that rows and list match.
  const { $modalContent } = useStyleVariables();
  // Goes into the content's padding, not the list's: rows can scroll through the inset, and the
  // last one can still be moved above it.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.list}>
      <View style={styles.header}>
        <QVText role="heading" style={styles.title}>
          {strings.groups.chooseGroup}
        </QVText>
        <CloseButton onPress={onPressDismissList} size={20} />
      </View>
      <FlatList
        data={activeForumsForNewPosts(groups)}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<NoGroups onPressVerify={onPressVerify} />}
        renderItem={({ item }) => (
          <GroupsListRow
            channel={item}
            minimalLayout
            backgroundColor={$modalContent}
            onPressGroup={onPressGroup}
          />
        )}
        contentContainerStyle={{ paddingBottom: bottom }}
      />
    </View>
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$modalContent' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingLeft: 16,
    paddingRight: 4,
  },
  title: { flex: 1, fontFamily: '$fontPrimarySemiBold', fontSize: 18, lineHeight: 24 },
});
