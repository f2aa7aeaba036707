import { useEffect, useEffectEvent, useState } from 'react';

/** The button under a date wheel: whoever presses it while the wheel turns means the date on which it comes to rest. */
export function useWheelChoice(take: () => void) {
  const [isTurning, setIsTurning] = useState(false);
  const [isPressed, setIsPressed] = useState(false);
  const isDue = isPressed && !isTurning;

  const finish = useEffectEvent(take);
  useEffect(() => {
    if (isDue) finish();
  }, [isDue]);

  return {
    wheel: { onScrollStart: () => setIsTurning(true), onScrollEnd: () => setIsTurning(false) },
    button: { isLoading: isPressed, onPress: () => setIsPressed(true) },
  };
}
