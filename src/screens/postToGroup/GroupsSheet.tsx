import { useWindowDimensions } from 'react-native';
import { BottomSheet } from '@/components/overlays/BottomSheet';
import { strings } from '@/resources/strings';
import type { GroupRecord } from '@/store';
import { PostToGroupsList } from './PostToGroupsList';

type Props = {
  isOpen: boolean;
  groups: readonly GroupRecord[];
  onPressGroup: (group: GroupRecord) => void;
  onPressVerify: () => void;
  /** Called when the sheet starts to close. */
  onDismiss: () => void;
  /** Called when the sheet has closed. */
  onSheetClosed: () => void;
};

/** Bottom sheet with the groups to choose from. */
export const GroupsSheet = ({ isOpen, onDismiss, onSheetClosed, ...list }: Props) => (
  <BottomSheet
    isOpen={isOpen}
    onClose={onDismiss}
    onClosed={onSheetClosed}
    backdropColor="rgba(0, 0, 0, 0.25)"
    role="dialog"
    aria-label={strings.groups.chooseGroup}
    style={{ height: useWindowDimensions().height * 0.6 }}
  >
    <PostToGroupsList {...list} onPressDismissList={onDismiss} />
  </BottomSheet>
);
