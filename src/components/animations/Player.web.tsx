/*
 * Draws an animation in the browser by turning each change of `progress` into a frame of the
 * player. The still image stays in place until the animation has loaded.
 */
import { DotLottieReact, setWasmUrl, type DotLottie } from '@lottiefiles/dotlottie-react';
import { useEffect, useState } from 'react';
import { animations } from './animations';
import type { VectorAnimationProps } from './types';

setWasmUrl(require('@lottiefiles/dotlottie-web/dist/dotlottie-player.wasm'));

/** The player for phones has no `progress` in the browser. */
export default function Player({ animation, progress, size, still }: VectorAnimationProps) {
  // State instead of a ref, so that the effect runs once the player exists.
  const [player, setPlayer] = useState<DotLottie | null>(null);
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (!player) return;
    let value = 0;
    // Maps 0 to 1 onto the first to the last frame: with 61 frames, 0.5 gives frame 30.
    const draw = () => player.setFrame(value * (player.totalFrames - 1));
    const id = progress.addListener((next) => {
      value = next.value;
      draw();
    });
    // Draws the latest value before the still image goes, as progress may have moved during
    // loading.
    const onLoad = () => {
      draw();
      setIsReady(true);
    };
    player.addEventListener('load', onLoad);
    return () => {
      progress.removeListener(id);
      player.removeEventListener('load', onLoad);
    };
  }, [player, progress]);
  return (
    <>
      {!isReady && still}
      <DotLottieReact
        dotLottieRefCallback={setPlayer}
        data={animations[animation]}
        style={{ width: size, height: size, position: isReady ? 'static' : 'absolute' }}
      />
    </>
  );
}
