import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { QVAnalytics } from './QVAnalytics';

/** Collects what was on screen, and reports it when the member goes elsewhere. */
export function useImpressions(): (ids: readonly string[]) => void {
  const [{ seen, see }] = useState(() => {
    const ids = new Set<string>();
    return {
      seen: ids,
      see: (shown: readonly string[]) => {
        for (const id of shown) ids.add(id);
      },
    };
  });
  useFocusEffect(
    useCallback(
      () => () => {
        if (seen.size === 0) return;
        QVAnalytics.trackStreamImpressions([...seen]);
        seen.clear();
      },
      [seen],
    ),
  );
  return see;
}
