import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns the props for a date wheel and for the button below it, which selects the date. The button is disabled for
 * dates in the future. If the patient presses it while the wheel is still turning, the date at which the wheel stops is
 * selected.
 */
export function useWheelChoice(date = '', onSelect: (date: string) => void) {
  const [isTurning, setIsTurning] = useState(false);
  const [isPressed, setIsPressed] = useState(false);
  const shouldSelect = isPressed && !isTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  const isDisabled = !isTurning && isFutureDate;

  const selectDate = useEffectEvent(() => {
    // The wheel can stop at a date in the future after the button was pressed.
    if (isDisabled) setIsPressed(false);
    else onSelect(date);
  });
  useEffect(() => {
    if (shouldSelect) selectDate();
  }, [shouldSelect]);

  return {
    wheel: { onScrollStart: () => setIsTurning(true), onScrollEnd: () => setIsTurning(false) },
    button: {
      xClass: isDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isDisabled,
      isLoading: isPressed,
      onPress: () => setIsPressed(true),
    } as const,
  };
}
