/*
 * Fetches the categories on mount, arranges them with `toCategories` and writes them to the store,
 * from which the returned `categories` are read. Failures are shown, reported and kept in `state`
 * rather than thrown, so `refresh` can be called without a catch.
 */
import { useCallback, useEffect, useState } from 'react';
import { explainFailure } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useActions, useAppSelector } from '@/store';
import { currentSession } from '@/store/session';
import { toCategories } from './toCategories';

const EMPTY_TEXT = 'No categories are available at this time';

const showError = (message: string) =>
  void QVAlerts.showAlert(strings.errors.loadingFailureDiscoveryCategories, message);

/** Loads the categories. Until the response arrives, returns the stored ones. */
export function useCategories() {
  const { fetchDiscoverCategoryList, setDiscoverCategoryList } = useActions();
  const categories = useAppSelector(({ discover }) => discover.categoryList);
  const [state, setState] = useState<'loading' | 'failed' | 'ready'>('loading');

  const refresh = useCallback(async () => {
    setState('loading');
    // Remembered before the request and compared afterwards, so that a response for an earlier
    // session isn't stored in the current one.
    const session = currentSession();
    try {
      const entries = await fetchDiscoverCategoryList();
      if (session !== currentSession()) return;
      // Without a list, the stored categories stay and an alert appears. An empty array is truthy,
      // so it is stored without an alert.
      if (entries) setDiscoverCategoryList(toCategories(entries));
      else showError(EMPTY_TEXT);
      setState('ready');
    } catch (failure) {
      setState('failed');
      showError(explainFailure(failure));
      QVErrorTracker.notify(failure);
    }
  }, [fetchDiscoverCategoryList, setDiscoverCategoryList]);
  useEffect(() => void refresh(), [refresh]);

  return { categories, state, refresh, emptyText: EMPTY_TEXT };
}
