import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns the props for a date wheel, and for the button below it that selects the date. The button is disabled if the
 * date is in the future. The patient can press the button while the wheel is still turning. Then the date at which the
 * wheel stops is selected.
 */
export function useWheelChoice(date = '', onSelect: (date: string) => void) {
  const [isTurning, setIsTurning] = useState(false);
  const [isPressed, setIsPressed] = useState(false);
  const shouldSelect = isPressed && !isTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  const isDisabled = !isTurning && isFutureDate;

  const selectDate = useEffectEvent(() => {
    // If the patient has pressed the button while the wheel was turning, the wheel can still stop at a date in the
    // future.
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
