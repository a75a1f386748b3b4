import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { discardEdits, hasUnsavedEdits } from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';

const { discardChangesTitle, discardChangesBody, discardMessageAffirmation } = strings.alerts;

/**
 * Asks whoever leaves the page with changes. Left behind unseen, they would be published with the next one. Those that are
 * being saved are no longer in question.
 */
export function useUnsavedEdits(isSaving: boolean): void {
  const navigation = useNavigation();
  const hasEdits = useAppSelector(hasUnsavedEdits);
  usePreventRemove(hasEdits && !isSaving, ({ data }) =>
    QVAlerts.showDestructiveAlertWithCancel(
      discardChangesTitle,
      discardChangesBody,
      discardMessageAffirmation,
      () => {
        void discardEdits();
        navigation.dispatch(data.action);
      },
    ),
  );
}
