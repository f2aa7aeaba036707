import { useEffect, useEffectEvent } from 'react';

import { checkInternet } from '@/core/requests/checkInternet';

/** In milliseconds, from one reply to the next question. */
const pause = 3000;

/** Tells once when the server answers again. One that was there all along is no reason to try the same again. */
export function useServerBack(isWaiting: boolean, onBack: () => void): void {
  const tell = useEffectEvent(onBack);
  useEffect(() => {
    if (!isWaiting) return;
    let isOver = false;
    let wasGone = false;
    let timer: ReturnType<typeof setTimeout>;

    const look = async () => {
      const isThere = await checkInternet().then(
        () => true,
        () => false,
      );
      if (isOver) return;
      if (isThere && wasGone) return tell();
      wasGone = !isThere;
      timer = setTimeout(look, pause);
    };
    void look();
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [isWaiting]);
}
