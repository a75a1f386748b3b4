import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { QVAnalytics } from './QVAnalytics';
import { QVErrorTracker } from './QVErrorTracker';

/**
 * Collects the ids of visible items, and reports them when the screen loses focus. If that fails, the next report includes
 * them. The returned function adds ids to the next report, and returns those that it didn't contain yet. `onReport` is called with
 * the number of ids in a report.
 */
export function useImpressions(
  onReport?: (count: number) => void,
): (ids: readonly string[]) => string[] {
  const [{ report, addImpressions }] = useState(() => {
    const unreportedIds = new Set<string>();
    return {
      addImpressions: (ids: readonly string[]) => {
        const newIds = ids.filter((id) => !unreportedIds.has(id));
        for (const id of newIds) unreportedIds.add(id);
        return newIds;
      },
      report: async () => {
        const sentIds = [...unreportedIds];
        if (sentIds.length === 0) return;
        unreportedIds.clear();
        onReport?.(sentIds.length);
        if (await QVAnalytics.trackStreamImpressions(sentIds)) return;
        QVErrorTracker.notify(new Error('Failed to report impressions'));
        for (const id of sentIds) unreportedIds.add(id);
      },
    };
  });
  useFocusEffect(useCallback(() => () => void report(), [report]));
  return addImpressions;
}
