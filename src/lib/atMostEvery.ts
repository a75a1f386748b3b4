/** Acts at once, then at most once in each period. What was asked for meanwhile is done at its end. */
export function atMostEvery(period: number, action: () => void): () => void {
  let isResting = false;
  let isDue = false;
  const act = () => {
    isResting = true;
    isDue = false;
    action();
    setTimeout(() => {
      isResting = false;
      if (isDue) act();
    }, period);
  };
  return () => {
    if (isResting) isDue = true;
    else act();
  };
}
