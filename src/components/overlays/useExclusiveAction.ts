import { useRef, useState } from 'react';

/** Runs one async action at a time. While one is running, `run` ignores further calls. */
export function useExclusiveAction() {
  const isRunning = useRef(false);
  const [isBusy, setIsBusy] = useState(false);

  const run = async (action: () => Promise<void>): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsBusy(true);
    try {
      await action();
    } finally {
      isRunning.current = false;
      setIsBusy(false);
    }
  };
  return { isBusy, run };
}
