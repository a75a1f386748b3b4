import { useNavigation, usePreventRemove, type NavigationState } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { isScreenOpen, navigationRef } from '@/services/navigation/goTo';
import {
  discardEdits,
  discardEditsExceptText,
  hasUnsavedEdits,
} from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';

const { discardChangesTitle, discardChangesBody, discardMessageAffirmation } = strings.alerts;

/**
 * Asks for confirmation before the member leaves the page with unsaved changes. Notifications, links and tabs can close the page
 * without this question. The changes are then discarded, because the next save would publish them unnoticed. While `isSaving`, leaving
 * the page neither asks nor discards anything.
 */
export function useConfirmDiscard(isSaving: boolean): void {
  const navigation = useNavigation();
  const hasEdits = useAppSelector(hasUnsavedEdits);
  const isReplaced = useRef(false);
  usePreventRemove(hasEdits && !isSaving, ({ data: { action } }) => {
    // After a browser reload, Back may replace all screens. If there is an editor among the new ones, it continues with these edits.
    if (
      action.type === 'RESET' &&
      isScreenOpen('EditProfileModal', action.payload as NavigationState)
    ) {
      isReplaced.current = true;
      navigation.dispatch(action);
      return;
    }
    QVAlerts.showDestructiveAlertWithCancel(
      discardChangesTitle,
      discardChangesBody,
      discardMessageAffirmation,
      () => {
        void discardEdits();
        navigation.dispatch(action);
      },
    );
  });
  const discardOnUnmount = useEffectEvent(() => {
    // Android may unmount all screens while the app is in the background. Keep the edits, because the screens come back.
    if (!isSaving && !isReplaced.current && navigationRef.isReady()) void discardEditsExceptText();
  });
  useEffect(() => () => discardOnUnmount(), []);
}
