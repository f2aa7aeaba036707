import { useEffect, useEffectEvent, useState } from 'react';

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';

/**
 * Returns the props for a date wheel, and for the button below it that selects the date. The button is disabled if the
 * date is in the future. The patient can press the button while the wheel is still turning. Then the date at which the
 * wheel stops is selected.
 */
export function useWheelChoice(date = '', onSelect: (date: string) => void) {
  const [isWheelTurning, setIsWheelTurning] = useState(false);
  const [isButtonPressed, setIsButtonPressed] = useState(false);
  const shouldSelect = isButtonPressed && !isWheelTurning;
  const isFutureDate = date > getPhilippineToday().format(calendarDateFormat);
  const isButtonDisabled = !isWheelTurning && isFutureDate;

  const selectDate = useEffectEvent(() => {
    // If the patient has pressed the button while the wheel was turning, the wheel can still stop at a date in the
    // future. Then ignore the press.
    if (isButtonDisabled) setIsButtonPressed(false);
    else onSelect(date);
  });
  useEffect(() => {
    if (shouldSelect) selectDate();
  }, [shouldSelect]);

  return {
    wheel: { onScrollStart: () => setIsWheelTurning(true), onScrollEnd: () => setIsWheelTurning(false) },
    button: {
      xClass: isButtonDisabled ? 'btn004BlueDisabled' : 'btn004Blue',
      disabled: isButtonDisabled,
      isLoading: isButtonPressed,
      onPress: () => setIsButtonPressed(true),
    } as const,
  };
}
