import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { QVAnalytics } from './QVAnalytics';
import { QVErrorTracker } from './QVErrorTracker';

/**
 * Collects the items that were visible, and reports them when the screen loses focus. Failed reports are added to the next
 * one. The returned function adds items, and returns those that are new.
 */
export function useImpressions(): (ids: readonly string[]) => string[] {
  const [{ report, see: addImpressions }] = useState(() => {
    const seen = new Set<string>();
    return {
      see: (ids: readonly string[]) => {
        const newIds = ids.filter((id) => !seen.has(id));
        for (const id of newIds) seen.add(id);
        return newIds;
      },
      report: async () => {
        const sent = [...seen];
        if (sent.length === 0) return;
        seen.clear();
        if (await QVAnalytics.trackStreamImpressions(sent)) return;
        QVErrorTracker.notify(new Error('Failed to report impressions'));
        for (const id of sent) seen.add(id);
      },
    };
  });
  useFocusEffect(useCallback(() => () => void report(), [report]));
  return addImpressions;
}
