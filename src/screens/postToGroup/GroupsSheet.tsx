import { useWindowDimensions } from 'react-native';
import { RisingSheet } from '@/components/overlays/RisingSheet';
import { strings } from '@/resources/strings';
import type { GroupRecord } from '@/store';
import { PostToGroupsList } from './PostToGroupsList';

type Props = {
  isOpen: boolean;
  groups: readonly GroupRecord[];
  onPressGroup: (group: GroupRecord) => void;
  onPressVerify: () => void;
  /** It begins to leave. */
  onDismiss: () => void;
  onGone: () => void;
};

/** Comes up over the page to choose a group in. */
export const GroupsSheet = ({ isOpen, onDismiss, onGone, ...list }: Props) => (
  <RisingSheet
    isOpen={isOpen}
    onClose={onDismiss}
    onGone={onGone}
    coverColor="rgba(0, 0, 0, 0.25)"
    role="dialog"
    aria-label={strings.groups.chooseGroup}
    style={{ height: useWindowDimensions().height * 0.6 }}
  >
    <PostToGroupsList {...list} onPressDismissList={onDismiss} />
  </RisingSheet>
);
