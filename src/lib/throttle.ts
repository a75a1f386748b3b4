/** Throttles calls: the first runs immediately, calls during the interval run once at its end. */
export function throttle(intervalMs: number, action: () => void): () => void {
  let isThrottled = false;
  let isPending = false;
  const run = () => {
    isThrottled = true;
    isPending = false;
    action();
    setTimeout(() => {
      isThrottled = false;
      if (isPending) run();
    }, intervalMs);
  };
  return () => {
    if (isThrottled) isPending = true;
    else run();
  };
}
