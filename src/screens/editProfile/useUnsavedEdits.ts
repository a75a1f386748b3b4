import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { navigationRef } from '@/services/navigation/goTo';
import { discardEdits, hasUnsavedEdits } from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';

const { discardChangesTitle, discardChangesBody, discardMessageAffirmation } = strings.alerts;

/**
 * Asks whoever leaves the page with changes. Left behind unseen, they would be published with the next one: a push, a link
 * or a tab leads away without a question, and then they are discarded. Those that are being saved are no longer in question.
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
  const leave = useEffectEvent(() => {
    // Android may take down all pages of an app behind another one. They come back.
    if (!isSaving && navigationRef.isReady()) void discardEdits();
  });
  useEffect(() => () => leave(), []);
}
