/*
 * Keeps the list of passkeys for the settings page and changes it through the back end. Loading
 * runs without the spinner and reports trouble through `hasFailed`, while creating and removing go
 * through `run` and report by alert or toast. After a creation the list is fetched again; after a
 * removal the response already holds what is left.
 */
import { deletePasskey, getPasskeys, type PasskeyEntry } from 'quorvane-mendra-core';
import { useCallback, useEffect, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { retryOnce } from '@/lib/lostResponses';
import { explainFailure } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useIsMounted } from '@/platform/useIsMounted';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { AttemptCancelledError } from '@/store/signInAttempt';
import { removePasskeyFromSavedList } from '@/store/auth/savedPasskeys';
import { runAfterSpinner } from './runAfterSpinner';

const { errors, labels, settings } = strings;
const logFailure = (failure: unknown) => QVErrorTracker.notify(failure);

/**
 * Loads, creates and removes the member's passkeys. `run` calls an async function, and covers the page with a spinner until it
 * ends.
 */
export function usePasskeys(run: (step: () => Promise<void>) => Promise<void>) {
  const isMounted = useIsMounted();
  const [passkeys, setPasskeys] = useState<PasskeyEntry[]>([]);
  const [hasFailed, setHasFailed] = useState(false);

  // A failed load leaves the former list in place and only raises the flag, which the next success
  // clears. The callback never changes, so the effect below loads once on mount and not after each
  // render.
  const load = useCallback(async () => {
    try {
      setPasskeys(await getPasskeys(QVConfig.get('appName')));
      setHasFailed(false);
    } catch (failure) {
      logFailure(failure);
      setHasFailed(true);
    }
  }, []);
  useEffect(() => void load(), [load]);

  const create = () =>
    run(async () => {
      try {
        await QVAuth.registerPasskey(member().email, false); // without signing in again
      } catch (failure) {
        // Whoever cancels the process knows it, so this ends without a log entry, an alert or a
        // reload.
        if (isPasskeyProcessCancelled(failure) || failure instanceof AttemptCancelledError) return;
        logFailure(failure);
        runAfterSpinner(
          () => void QVAlerts.showAlert(errors.passkeyRegister, explainFailure(failure)),
        );
        return;
      }
      // Outside the try block on purpose of its result: if only this reload fails, the member sees
      // `hasFailed` and no message that the registration failed.
      await load();
    });

  const remove = (credentialId: string) =>
    run(async () => {
      try {
        const remaining = await retryOnce(() =>
          deletePasskey(credentialId, QVConfig.get('appName')),
        );
        // Not awaited, so a problem with the list saved on the device is logged but doesn't delay
        // or undo the removal.
        removePasskeyFromSavedList(credentialId).catch(logFailure);
        if (remaining.some((passkey) => passkey.credentialId === credentialId)) return; // it wasn't deleted
        setPasskeys(remaining);
        runAfterSpinner(() => QVAlerts.showToast(settings.passkeyRemoved));
      } catch (failure) {
        logFailure(failure);
        // The failure is logged in either case, but a member who has left the page gets no alert
        // about it.
        if (isMounted())
          runAfterSpinner(
            () => void QVAlerts.showAlert(errors.somethingWentWrong, labels.tryAgain),
          );
      }
    });

  return { passkeys, hasFailed, load, create, remove };
}
