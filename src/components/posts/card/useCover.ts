import { useState } from 'react';

/** Whether the member reported the record and hasn't asked to see it since. */
export function useCover(id: string, reported: readonly string[]) {
  const [seen, setSeen] = useState<{ id: string; reports: number }>();
  const wasSeen = seen?.id === id && seen.reports >= reported.length;
  return {
    isCovered: reported.includes(id) && !wasSeen,
    uncover: () => setSeen({ id, reports: reported.length }),
  };
}
