import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { QVAnalytics } from './QVAnalytics';
import { QVErrorTracker } from './QVErrorTracker';

/**
 * Collects what was on screen, and reports it when the member goes elsewhere; what isn't taken then goes with the next
 * report. Tells which of the things weren't among them yet.
 */
export function useImpressions(): (ids: readonly string[]) => string[] {
  const [{ report, see }] = useState(() => {
    const seen = new Set<string>();
    return {
      see: (shown: readonly string[]) => {
        const fresh = shown.filter((id) => !seen.has(id));
        for (const id of fresh) seen.add(id);
        return fresh;
      },
      report: async () => {
        const sent = [...seen];
        if (sent.length === 0) return;
        seen.clear();
        if (await QVAnalytics.trackStreamImpressions(sent)) return;
        QVErrorTracker.notify(new Error('What was seen could not be reported'));
        for (const id of sent) seen.add(id);
      },
    };
  });
  useFocusEffect(useCallback(() => () => void report(), [report]));
  return see;
}
