import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * The button under a wheel of birth dates, which takes no day to come. Whoever presses it while the wheel turns means
 * the date on which it comes to rest.
 */
export function useWheelChoice(date = '', take: (date: string) => void) {
  const [isTurning, setIsTurning] = useState(false);
  const [isPressed, setIsPressed] = useState(false);
  const isDue = isPressed && !isTurning;
  const disabled = !isTurning && date > getPhilippineToday().format(calendarDateFormat);

  const finish = useEffectEvent(() => {
    if (disabled) setIsPressed(false);
    else take(date);
  });
  useEffect(() => {
    if (isDue) finish();
  }, [isDue]);

  return {
    wheel: { onScrollStart: () => setIsTurning(true), onScrollEnd: () => setIsTurning(false) },
    button: {
      xClass: disabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled,
      isLoading: isPressed,
      onPress: () => setIsPressed(true),
    } as const,
  };
}
