import { lazy, Suspense, useEffect, useState, type ComponentType } from 'react';
import type { VectorAnimationProps } from './types';

const Still = ({ still }: VectorAnimationProps) => still;
const Player = lazy<ComponentType<VectorAnimationProps>>(() =>
  import('./Player').catch(() => ({ default: Still })),
);

/** Plays one of `animations`. The player is large, so it is loaded when something first moves. */
export function VectorAnimation(props: VectorAnimationProps) {
  const { progress, still } = props;
  const [hasMoved, setHasMoved] = useState(false);
  useEffect(() => {
    const id = progress.addListener(() => setHasMoved(true));
    return () => progress.removeListener(id);
  }, [progress]);
  return hasMoved ? (
    <Suspense fallback={still}>
      <Player {...props} />
    </Suspense>
  ) : (
    still
  );
}
